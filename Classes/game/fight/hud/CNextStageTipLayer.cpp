#include "Classes/game/fight/hud/CNextStageTipLayer.h"

#include "Classes/game/fight/hud/CFightTipLayout.h"
#include "engine/app/View.h"

void CNextStageTipLayer::initUI() {
  const eng::Ref<CFightTipLayout> tip = eng::make<CFightTipLayout>();
  const eng::Size screen = eng::view().visibleSize();
  tip->setPosition((screen.width - tip->size().width) / 2, screen.height * 3 / 5);
  add(tip);
  tip->startAct();
}
