#pragma once
// Shows a piece of equipment beside the one that is worn.

#include "Classes/basic/panel/ClosedPanel.h"

class EquipInfoPanel : public ClosedPanel {
public:
  void updateSimpleEquipInfo(uint32_t /*cfgID*/) {}
};
