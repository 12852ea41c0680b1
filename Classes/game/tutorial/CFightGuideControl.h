#pragma once
// Leads a new role through its first fight.

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/fight/CFightControl.h"

class CFightGuideControl {
public:
  void enterFightGuideScene() { the<CFightControl>().getFightProxy().sendQueryPlayerFightInfo(); }
};
