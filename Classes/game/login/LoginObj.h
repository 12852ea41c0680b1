#pragma once
// The servers and roles that the login screens show.

class LoginObj {
public:
  void resetOnConnClose() {}
};
