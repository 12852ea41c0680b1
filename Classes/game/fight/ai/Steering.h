#pragma once
// What monsters and heroes alike want to know of each other's places.

#include <algorithm>

#include "Classes/game/fight/ai/SkillChoice.h"
#include "Classes/game/fight/rules/Combatants.h"
#include "Classes/game/role/CQStageEntity.h"

// Nobody is sent nearer to the edge of the stage.
inline constexpr float kStageMargin = 10;
inline constexpr float kStepOffDistance = 100;

// The lower limit wins on a stage that is too small for both.
inline float keptWithin(float value, float low, float high) {
  return std::max(low, std::min(value, high));
}

inline bool canBeAttacked(const CQStageEntity& target, const CQStageEntity& attacker) {
  return target.IsEnimy(attacker.getRoleParty()) && !target.checkIsDied() && !target.IsImmune() &&
         target.getArmature();
}

// 1 when the fighter is to the right of the other one, else -1.
inline float sideOf(const CQStageEntity& fighter, const CQStageEntity& other) {
  return fighter.position().x > other.position().x ? 1 : -1;
}

inline bool faces(const CQStageEntity& fighter, const CQStageEntity& other) {
  return (other.position().x - fighter.position().x) * fighter.facing() >= 0;
}

// Who stands lower on the map is drawn in front.
inline bool hides(const CQStageEntity& fighter, const CQStageEntity& hero) {
  const eng::Point way = hero.position() - fighter.position();
  return std::abs(way.x) < elbowRoom(fighter, hero) / 2 && way.y >= 0 &&
         way.y < fighter.GetTopPos().y - fighter.position().y;
}

inline bool standsOn(const CQStageEntity& fighter, const CQStageEntity& other) {
  const eng::Point gap = gapBetween(fighter, other);
  return gap.x < 50 && gap.y < 50;
}

// Where a fighter steps off the hero.
inline eng::Point placeBeside(const CQStageEntity& hero, const CQStageEntity& fighter,
                              const eng::Rect& stage, float sideMargin) {
  const float x = hero.position().x + kStepOffDistance * sideOf(fighter, hero);
  return {keptWithin(x, stage.x + sideMargin, stage.right() - sideMargin),
          keptWithin(hero.position().y, stage.y + kStageMargin, stage.top() - kStageMargin)};
}
