#pragma once
// Covers the common defence while its room is not ready, and until a fallen hero stands up.

#include "Classes/game/fight/hud/CountdownCover.h"

class CReviveLayer : public CountdownCover {
public:
  static constexpr char REVIVE_DONE[] = "REVIVE_DONE";
  CReviveLayer() : CountdownCover("ui_v2/act_guard_revive_ui.ExportJson", REVIVE_DONE, 64) {}

  void showWaiting() { m_time->setText("waiting for room..."); }
};
