#pragma once
// Lies over the fight while it plays itself: says so, and leaves the player one button to take over
// again. The scene adds and removes it.

#include "Classes/game/fight/hud/ScreenCover.h"

class CAutoFightLayer : public ScreenCover {
public:
  static constexpr char CANCEL_AUTO_EVENT[] = "CANCEL_AUTO_EVENT";

private:
  void initUI() override;
};
