#pragma once
// Lets the player steer his hero in the common defence, and tells the other players' games what the
// hero does.

#include "Classes/game/city/WalkNews.h"
#include "Classes/game/fight/scene/HeroControl.h"

class GuardHeroControl : public HeroControl {
public:
  using HeroControl::HeroControl;

  // Somebody has come, who has not heard what the hero is doing, nor that he has fallen.
  void tellAgain();

  void updateBtnState() override;
  void mainHeroShoot() override;
  void mainHeroCeaseShoot() override;

private:
  // In the direction that he faces: here he does not turn round first.
  void castSkill(SkillButton::Kind kind) override;
  void tellFire(bool begins);
  bool hasCeasedFire() const;
  eng::Point facing() const;

  // Fire and skills stop his copies, and tell them where he is.
  WalkNews m_walkNews;
  float m_toldAim = 0;  // to which side he shoots, as the others know it; 0 while he does not
};
