#pragma once
// Shows a stage before the player enters it.

#include "Classes/basic/panel/ClosedPanel.h"

class CLevelEnterPanel : public ClosedPanel {
public:
  void setLevelID(unsigned /*stageID*/) {}
};
