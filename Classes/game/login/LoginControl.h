#pragma once
// Leads the player from the login screen to the first scene.

#include "Classes/game/login/LoginProxy.h"

class LoginControl {
public:
  LoginProxy& getProxy() { return m_proxy; }

private:
  LoginProxy m_proxy;
};
