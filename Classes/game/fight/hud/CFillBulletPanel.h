#pragma once
// Offers to fill all weapons when the last one is empty.

#include "Classes/game/fight/hud/RescuePanel.h"

class CFillBulletPanel : public RescuePanel {
public:
  static constexpr char FILL_BULLET_SUCCESS_EVENT[] = "fill_bullet_success_event";
  static constexpr char CANCEL_FILL_BULLET_EVENT[] = "cancel_fill_bullet_event";

  CFillBulletPanel();
  // The server has granted it.
  void doFillBulletDone() { finish(FILL_BULLET_SUCCESS_EVENT); }
};
