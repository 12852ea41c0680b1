#include "Classes/game/fight/LeaveAfterRefusal.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/CBaseFightScene.h"

namespace {
constexpr float kTimeToReadRefusal = 3;
}  // namespace

void leaveAfterRefusal() {
  const CBaseFightScene* const fight = CBaseFightScene::running();
  // The fight itself may rest beneath the refusal; what floats above it goes on.
  eng::Layer* const above = fight ? fight->getLayer(LAYER_ID_POP) : nullptr;
  if (above)
    above->scheduleOnce(kTimeToReadRefusal, {above, [] { the<CityControl>().returnToCity(); }});
}
