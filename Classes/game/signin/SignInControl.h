#pragma once
// The daily sign-in.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/signin/SignInPanel.h"

class SignInControl {
public:
  SignInPanel& getSignInPanel() { return m_panel.get(); }
  void finalizePanel() { m_panel.release(); }
  // The player has just signed in, or the sign-in is only known again.
  void updateSignInRsp(bool /*hasSignedIn*/) {}

private:
  OnDemand<SignInPanel> m_panel;
};
