#include "Classes/game/fight/RefusedEnd.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/CFightObj.h"

namespace {

constexpr float kTimeToReadRefusal = 3;

void leave() {
  the<CFightObj>().restoreRealWeapon();
  the<CityControl>().returnToCity();
}

}  // namespace

void leaveAfterRefusedEnd() {
  if (CBaseFightScene* const fight = CBaseFightScene::running())
    fight->scheduleOnce(kTimeToReadRefusal, {fight, [] { leave(); }});
}
