#pragma once
// Sends the heartbeat that keeps the link alive: once a minute, and when an answer is overdue.

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/login/LoginControl.h"

class HeartBeat {
public:
  void startHeart() { the<LoginControl>().getProxy().sendHeartBeatRqst(); }
};
