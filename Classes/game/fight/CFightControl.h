#pragma once
// Runs the fights.

#include "Classes/game/fight/CFightProxy.h"

class CFightControl {
public:
  CFightProxy& getFightProxy() { return m_proxy; }

private:
  CFightProxy m_proxy;
};
