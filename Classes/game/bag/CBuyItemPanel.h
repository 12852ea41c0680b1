#pragma once
// Sells one or ten of an item.

#include "Classes/basic/panel/ClosedPanel.h"

class CBuyItemPanel : public ClosedPanel {
public:
  void setCfgID(uint32_t /*item*/, uint32_t /*thingType*/) {}
};
