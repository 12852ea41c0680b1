#pragma once
// The daily sign-in.

class SignInControl {
public:
  // Lets go of the panels; none are made yet.
  void finalizePanel() {}
};
