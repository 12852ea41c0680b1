/*
 * Compares the distance to the nearest living opponent behind the hero with the distance to the
 * nearest one before him, and refuses at once when somebody in front is already worth his fire.
 * Both public questions run the same search and differ only in the height of the band.
 */
#include "Classes/game/fight/scene/Aim.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "Classes/game/role/CMainHero.h"

namespace {

constexpr float kFar = std::numeric_limits<float>::infinity();

// The band is how far above or below his line a strong enemy still holds his attention.
bool isNearestBehind(const CMainHero& hero, const LiveList<CQStageEntity>& fighters, float band) {
  float ahead = kFar;
  float behind = kFar;
  for (const CQStageEntity& other : fighters) {
    if (other.getRoleParty() == hero.getRoleParty() || other.checkIsDied()) continue;
    const float forward = (other.position().x - hero.position().x) * hero.facing();
    // An enemy at exactly his x counts as behind, at distance 0.
    if (forward <= 0) {
      behind = std::min(behind, -forward);
      continue;
    }
    const float offLine = std::abs(other.position().y - hero.position().y);
    const bool isAimedAt = offLine < hero.getBulletDamageRangeHight() &&
                           forward < hero.getBulletDamageRangeWidth() / 2;
    if (isAimedAt || (other.isEliteOrBoss() && offLine < band)) return false;
    ahead = std::min(ahead, forward);
  }
  // With nobody behind, behind stays infinite and the answer is false, even if nobody is in front
  // either.
  return behind < ahead;
}

}  // namespace

bool needTurnBack(const CMainHero& hero, const LiveList<CQStageEntity>& fighters) {
  return isNearestBehind(hero, fighters, 2 * hero.getBulletDamageRangeHight());
}

bool needTurnBackForSkill(const CMainHero& hero, const LiveList<CQStageEntity>& fighters) {
  return isNearestBehind(hero, fighters, kFar);
}
