#pragma once
// Small functions about places that the AI of monsters and the AI of heroes share.

#include <algorithm>

#include "Classes/game/fight/ai/SkillChoice.h"
#include "Classes/game/role/CQStageEntity.h"

// The AI sends nobody nearer to the edge of the stage than this.
inline constexpr float kStageMargin = 10;
// A fighter that stands on the player's hero steps so far away from him.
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

inline bool standsOn(const CQStageEntity& fighter, const CQStageEntity& other) {
  const eng::Point gap = gapBetween(fighter, other);
  return gap.x < 50 && gap.y < 50;
}

// On the fighter's side of him.
inline eng::Point placeBeside(const CQStageEntity& hero, const CQStageEntity& fighter,
                              const eng::Rect& stage, float sideMargin) {
  const eng::Point beside =
      hero.position() + eng::Point{kStepOffDistance * sideOf(fighter, hero), 0};
  return {keptWithin(beside.x, stage.x + sideMargin, stage.right() - sideMargin),
          keptWithin(beside.y, stage.y + kStageMargin, stage.top() - kStageMargin)};
}
