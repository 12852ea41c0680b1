#pragma once
// Hides the change from one stage to the next: dark tiles cover the screen, the scene rearranges
// itself at the middle event, and the tiles go again. It removes itself.

#include "Classes/game/fight/hud/ScreenCover.h"

class CTransitionLayer : public ScreenCover {
public:
  static constexpr char TRANSITION_MID_EVENT[] = "transition_mid_event";
  static constexpr char TRANSITION_COMPLETE[] = "transition_complete";

  void startAct();
};
