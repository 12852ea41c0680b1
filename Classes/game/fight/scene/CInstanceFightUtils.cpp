/*
 * Decides, call by call, whether a placement lets a monster go, and hands it to Arrivals if so.
 * The placement's type picks the rule, and the rules draw on the same questions: whether the hero
 * has passed the line, whether the time has come and whether the stage has room. A release is
 * noted in the placement through cameAt, and later calls read from there whether it has begun and
 * how long ago.
 */
#include "Classes/game/fight/scene/CInstanceFightUtils.h"

#include <cmath>

#include "Classes/basic/table/ConstHelper.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/Arrivals.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/base/Log.h"

namespace {

// A time of 0 stands for no release yet.
bool hasReleased(const CEnemyData& placement) { return placement.LastBrushTime != 0; }

// Those still announced count too: with a limit of 20, 18 on stage and 2 in their flashes make it
// full.
bool isStageFull(const CBaseFightScene& scene) {
  return scene.roster().getMonsterNumOnStage() + scene.arrivals().countComing() >=
         ConstHelper(CONST_MONSTERS_ON_STAGE);
}

bool isHeroPastLine(CBurshObj brush, const char* operation) {
  const std::map<int, int>& lines = brush.scene.getMap().touchPoints;
  const auto line = lines.find(brush.placement.TouchId);
  // A line that the map lacks is never passed, so its placement stays shut.
  if (line == lines.end()) {
    eng::logOnce("[error]::%s  there is no touch id %d in map", operation, brush.placement.TouchId);
    return false;
  }
  return brush.scene.getMainHero().position().x >= static_cast<float>(line->second);
}

// Once a placement has begun, the hero may walk back.
bool isTriggered(CBurshObj brush, const char* operation) {
  // The line is asked for last: a TouchId of 0 needs none and would otherwise be looked up in the
  // map.
  return brush.placement.TouchId == 0 || hasReleased(brush.placement) ||
         isHeroPastLine(brush, operation);
}

// Counts off the placement's next monster when its turn has come.
bool takeNext(CBurshObj brush) {
  CEnemyData& placement = brush.placement;
  // Behind a line, the first monster comes even when Num is 0; after that Num decides.
  const bool isFirstByTouch = placement.TouchId != 0 && !hasReleased(placement);
  if (placement.Num < 1 && !isFirstByTouch) return false;
  if (!isTriggered(brush, "BrushTouchLogic") ||
      !CInstanceFightUtils::isDue(placement, brush.time) || isStageFull(brush.scene))
    return false;
  // Noted and counted only once nothing stands against it, so a full stage merely delays the
  // monster to a later call.
  brush.placement.cameAt(brush.time);
  --placement.Num;
  return true;
}

}  // namespace

bool CInstanceFightUtils::isDue(const CEnemyData& placement, float time) {
  // The clock is rounded up before the first release and the wait is rounded down after it: a Time
  // of 3 is met just after 2 seconds, an Inter of 3 only after 3 full ones.
  if (!hasReleased(placement)) return static_cast<int>(std::ceil(time)) >= placement.Time;
  return static_cast<int>(time - placement.LastBrushTime) >= placement.Inter;
}

bool CInstanceFightUtils::BrushMonsterLogic(CBurshObj brush) {
  switch (brush.placement.Type) {
    case MONSTER_APPEAR_TIMED:
      return BrushNormalLogic(brush);
    case MONSTER_APPEAR_SLEEPING:
      return BrushSleepLogic(brush);
    case MONSTER_APPEAR_DROPPED:
      return BrushCarLogic(brush);
    case MONSTER_APPEAR_ONE_BY_ONE:
      return BrushAfterDieLogic(brush);
    case MONSTER_APPEAR_FROM_LEFT:
    case MONSTER_APPEAR_FROM_RIGHT:
      return BrushWalkLogic(brush);
    default:
      return false;
  }
}

bool CInstanceFightUtils::BrushNormalLogic(CBurshObj brush) {
  if (!takeNext(brush)) return false;
  brush.scene.arrivals().brushOneMonster(brush.placement);
  return true;
}

bool CInstanceFightUtils::BrushWalkLogic(CBurshObj brush) {
  if (!takeNext(brush)) return false;
  brush.scene.arrivals().brushOneMonsterWithWalkIn(brush.placement);
  return true;
}

// Num is neither asked nor lowered, so successors keep coming. Inter runs from the last release,
// not from the death. isComing covers the time in which a monster is still in its flash and not on
// stage.
bool CInstanceFightUtils::BrushAfterDieLogic(CBurshObj brush) {
  const CBaseFightScene& scene = brush.scene;
  if (!isTriggered(brush, __func__) || !isDue(brush.placement, brush.time)) return false;
  if (scene.roster().checkMonsterOnStage(brush.placement) ||
      scene.arrivals().isComing(brush.placement) || isStageFull(scene))
    return false;
  brush.placement.cameAt(brush.time);
  scene.arrivals().brushOneMonster(brush.placement);
  return true;
}

// Asks for the line directly, so even a TouchId of 0 must be in the map. Room does not matter, as
// the sleepers were added beforehand. When none wakes, nothing is noted here and the next call
// tries again.
bool CInstanceFightUtils::BrushSleepLogic(CBurshObj brush) {
  if (hasReleased(brush.placement) || !isHeroPastLine(brush, __func__) ||
      !isDue(brush.placement, brush.time))
    return false;
  return brush.scene.arrivals().wakeSleepers(brush.placement.TouchId, brush.time);
}

// One car for the whole placement, whatever its Time says. Room is asked only before the car sets
// out, and Num is left for Arrivals to count down as the passengers get out.
bool CInstanceFightUtils::BrushCarLogic(CBurshObj brush) {
  if (hasReleased(brush.placement) || !isTriggered(brush, __func__) || isStageFull(brush.scene))
    return false;
  brush.placement.cameAt(brush.time);
  brush.scene.arrivals().brushFromCar(brush.placement);
  return true;
}
