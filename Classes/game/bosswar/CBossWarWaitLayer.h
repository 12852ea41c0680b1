#pragma once
// Covers the war against the world boss until it begins: for all at the same time, whatever a game
// has slept through.

#include "Classes/basic/tool/TimeEx.h"
#include "Classes/game/fight/hud/CountdownCover.h"

class CBossWarWaitLayer : public CountdownCover {
public:
  static constexpr char WAIT_TIME_DONE_EVENT[] = "WAIT_TIME_DONE_EVENT";
  // By the machine's clock.
  explicit CBossWarWaitLayer(int64_t start)
      : CountdownCover("ui_v2/boss_war_wait_ui.ExportJson", WAIT_TIME_DONE_EVENT, 0),
        m_start(start) {}

private:
  int64_t countOn(int64_t) const override { return m_start - TimeEx::getTimeVal(); }

  const int64_t m_start;
};
