#pragma once
// The daily sign-in.

class SignInControl {
public:
  // Lets go of the panels; none are made yet.
  void finalizePanel() {}
  // The player has just signed in, or the sign-in is only known again.
  void updateSignInRsp(bool /*hasSignedIn*/) {}
};
