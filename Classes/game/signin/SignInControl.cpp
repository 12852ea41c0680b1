/*
 * Passes sign-in news to the panel while it is open, the new state before the award.
 */
#include "Classes/game/signin/SignInControl.h"

#include "Classes/game/signin/SignInPanel.h"

SignInPanel& SignInControl::getSignInPanel() { return m_panel.get(); }

void SignInControl::updateSignInRsp(bool hasSignedIn) {
  m_panel.ifOpen(&SignInPanel::updateUI);
  if (hasSignedIn) m_panel.ifOpen(&SignInPanel::popAwardTip);
}
