#pragma once
// A good player in a fight, with two thumbs and quick eyes: he keeps his distance, gets level with
// whom he shoots, steps out of what comes at him, and walks round what catches his shots. He looks
// at the fight as the screen shows it, and acts only by touching it.
//
//   Ace ace;
//   while (...) { ace.play(); /* one frame */ }
//   ace.letGo();

#include <optional>

#include "Classes/game/fight/hud/SkillButton.h"

class CBaseFightScene;
class CMainHero;
class CQStageEntity;

class Ace {
public:
  // Moves his fingers for the frame to come. They stay up while there is nothing to play.
  void play();
  void letGo();

private:
  enum Finger { PAD = 101, FIRE, TAP };
  static constexpr int kPatience = 16;  // thoughts without a hit

  void think();
  const CQStageEntity* choosePrey();
  void judgeShots(const CQStageEntity& prey);
  eng::Point placeToShoot(const CQStageEntity& prey);
  eng::Point stepTowards(eng::Point goal) const;
  // How much he dislikes to stand there, in points of a detour.
  float dangerAt(eng::Point place) const;
  bool isBold() const { return m_vainThoughts >= kPatience; }
  bool isAboutToBeHit() const;
  bool isCornered();
  void castAt(const CQStageEntity& prey);

  void steer(eng::Point direction);
  void holdFire(bool isHeld);
  void tapSkill(SkillButton::Kind kind);

  const CBaseFightScene* m_fight = nullptr;  // the one that he looks at now
  const CMainHero* m_hero = nullptr;
  uint64_t m_prey = 0;  // its id
  uint64_t m_preyHP = 0;
  int m_vainThoughts = 0;
  float m_side = 0;  // of his prey, on which he wants to be
  int m_frame = 0;
  eng::Point m_lastPlace;
  int m_thoughtsStopped = 0;
  int m_thoughtsOut = 0;
  std::optional<eng::Point> m_tapped;
};
