#include "Classes/game/fight/hud/CNextStageTipLayer.h"

#include "Classes/game/fight/hud/CFightTipLayout.h"

void CNextStageTipLayer::initUI() {
  const eng::Ref<CFightTipLayout> tip = eng::make<CFightTipLayout>();
  tip->setPosition((size().width - tip->size().width) / 2, size().height * 3 / 5);
  add(tip);
  tip->startAct();
}
