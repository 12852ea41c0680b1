/*
 * Starting the kick and landing it ask the same question separately, so whoever has come near or
 * left in between is judged by where he stands at the key frame.
 */
#include "Classes/game/fight/flight/Kicks.h"

#include "Classes/game/role/CQStageEntity.h"

namespace {

constexpr float kKickReach = 200;

bool canBeKickedBy(const CQStageEntity& kicker, const CQStageEntity& other) {
  if (other.getRoleParty() == kicker.getRoleParty() || !other.canBeKnockedDown()) return false;
  const eng::Point way = other.GetFootPos() - kicker.GetFootPos();
  // Positive on the side that he faces: facing left, an enemy 50 to his left is 50 ahead.
  const float ahead = way.x * kicker.facing();
  return std::abs(way.y) < kKickReach && ahead > 0 && ahead < kKickReach;
}

}  // namespace

namespace CInstanceUtils {

void HandleTryKickEvent(CQStageEntity& hero, LiveList<CQStageEntity>& fighters) {
  if (fighters.find([&](const auto& other) { return canBeKickedBy(hero, other); })) hero.Kick();
}

void HandleKickEvent(CQStageEntity& kicker, LiveList<CQStageEntity>& fighters) {
  for (CQStageEntity& other : fighters) {
    if (canBeKickedBy(kicker, other)) other.KnockDown();
  }
}

}  // namespace CInstanceUtils
