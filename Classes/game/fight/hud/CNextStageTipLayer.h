#pragma once
// Lies over the fight while the hero walks on to the next section by himself: it shows the sign to
// go on, and takes every touch.

#include "Classes/game/fight/hud/CFightTipLayout.h"
#include "Classes/game/fight/hud/ScreenCover.h"

class CNextStageTipLayer : public ScreenCover {
public:
  void startAct() { m_tip->startAct(); }

private:
  void initUI() override;

  const eng::Ref<CFightTipLayout> m_tip = eng::make<CFightTipLayout>();
};
