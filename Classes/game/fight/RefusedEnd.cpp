/*
 * Takes the player back to the city three seconds after a refused end, if a fight scene is
 * running, and otherwise does nothing.
 */
#include "Classes/game/fight/RefusedEnd.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/CBaseFightScene.h"

namespace {
constexpr float kTimeToReadRefusal = 3;
}  // namespace

void leaveAfterRefusedEnd() {
  if (CBaseFightScene* const fight = CBaseFightScene::running())
    fight->scheduleOnce(kTimeToReadRefusal, {fight, [] { the<CityControl>().returnToCity(); }});
}
