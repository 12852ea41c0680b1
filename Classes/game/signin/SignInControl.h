#pragma once
// The daily sign-in. Its state is among the player's data, and the login's proxy asks for it.

#include "Classes/basic/tool/OnDemand.h"

class SignInPanel;

class SignInControl {
public:
  SignInPanel& getSignInPanel();
  void finalizePanel() { m_panel.release(); }
  // The player has just signed in, or the sign-in is only known again.
  void updateSignInRsp(bool hasSignedIn);

private:
  OnDemand<SignInPanel> m_panel;
};
