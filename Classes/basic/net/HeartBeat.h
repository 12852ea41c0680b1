#pragma once
// Sends one heartbeat. The main loop asks for it once a minute, the Backlog when an answer is
// overdue.

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/login/LoginControl.h"

class HeartBeat {
public:
  void startHeart() { the<LoginControl>().getProxy().sendHeartBeatRqst(); }
};
