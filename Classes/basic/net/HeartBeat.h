#pragma once
// Keeps the link alive.

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/login/LoginControl.h"

class HeartBeat {
public:
  void startHeart() { the<LoginControl>().getProxy().sendHeartBeatRqst(); }
};
