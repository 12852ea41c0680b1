#pragma once
// The player's hands in the common defence: the others hear of all that he does.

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
  // The way he looks: nobody turns him round first.
  void castSkill(SkillButton::Kind kind) override;
  void tellWalk(eng::Point direction);
  void tellFire(bool begins);
  eng::Point facing() const;

  // Forgotten at whatever stops his copies, so that a pad that is still held is told again.
  std::optional<eng::Point> m_toldDirection;
};
