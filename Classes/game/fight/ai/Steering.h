#pragma once
// What monsters and heroes alike want to know of each other's places.

#include <algorithm>

#include "Classes/game/fight/ai/SkillChoice.h"
#include "Classes/game/fight/rules/Combatants.h"
#include "Classes/game/role/CQStageEntity.h"

// Nobody is sent nearer to the edge of the stage.
inline constexpr float kStageMargin = 10;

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
