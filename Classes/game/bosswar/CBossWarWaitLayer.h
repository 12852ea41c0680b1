#pragma once
// Covers the war against the world boss until it begins.

#include "Classes/game/fight/hud/CountdownCover.h"

class CBossWarWaitLayer : public CountdownCover {
public:
  static constexpr char WAIT_TIME_DONE_EVENT[] = "WAIT_TIME_DONE_EVENT";
  CBossWarWaitLayer()
      : CountdownCover("ui_v2/boss_war_wait_ui.ExportJson", WAIT_TIME_DONE_EVENT, 0) {}
};
