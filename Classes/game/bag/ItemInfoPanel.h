#pragma once
// Tells about one thing; items of the bag are sold and used here.

#include "Classes/basic/panel/ClosedPanel.h"

class ItemInfoPanel : public ClosedPanel {
public:
  void updateInfo(uint32_t /*cfgID*/, uint32_t /*thingType*/, bool /*withAction*/,
                  uint32_t /*count*/, int /*cell*/) {}
};
