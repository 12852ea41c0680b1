#pragma once
// "3, 2, 1" before a fight begins. It dims the screen, and removes itself.

#include "Classes/game/fight/hud/ScreenCover.h"
#include "engine/graphics/Sprite.h"

class CPauseLayer : public ScreenCover {
public:
  static constexpr char RESUME_GAME[] = "RESUME_GAME";

  void startCountdown();

private:
  void initUI() override;
  void tick();
  void show(int remaining);

  const eng::Ref<eng::Sprite> m_digit = eng::make<eng::Sprite>();
  int m_remaining = 0;
};
