#pragma once
// "3, 2, 1" before a fight begins. Added to the scene itself, it dims the screen and takes every
// touch, and then removes itself.

#include "Classes/event/CQEventDispatcher.h"
#include "engine/graphics/Sprite.h"
#include "engine/nodes/Layer.h"

class CPauseLayer : public eng::Layer, public CQEventDispatcher {
public:
  static constexpr char RESUME_GAME[] = "RESUME_GAME";

  CPauseLayer();
  void startCountdown();
  bool touchBegan(const eng::Touch&) override { return true; }

private:
  void tick();
  void show(int remaining);

  const eng::Ref<eng::Sprite> m_digit = eng::make<eng::Sprite>();
  int m_remaining = 0;
};
