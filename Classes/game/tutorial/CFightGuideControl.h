#pragma once
// Leads a new role through its first fight.

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"

class CFightGuideControl {
public:
  void enterFightGuideScene() {
    the<CFightObj>().setFightType(FightType::LESSON);
    the<CFightControl>().getFightProxy().sendQueryPlayerFightInfo();
  }
};
