#pragma once
// Lets the player steer his hero in the common defence, and tells the other players' games what the
// hero does.

#include <optional>

#include "Classes/game/fight/scene/HeroControl.h"

class GuardHeroControl : public HeroControl {
public:
  using HeroControl::HeroControl;

  void didChangeDirectionTo(HudLayer& pad, eng::Point direction) override;
  void isHoldingDirection(HudLayer& pad, eng::Point direction) override;
  void simpleDPadTouchEnded(HudLayer& pad) override;
  void mainHeroShoot() override;
  void mainHeroCeaseShoot() override;

private:
  // In the direction that he faces: here he does not turn round first.
  void castSkill(SkillButton::Kind kind) override;
  void tellWalk(eng::Point direction);
  void tellFire(bool begins);
  eng::Point facing() const;

  // Forgotten at whatever stops his copies, so that a pad that is still held is told again.
  std::optional<eng::Point> m_toldDirection;
};
