#pragma once
// The choice of what a piece of equipment is fed: items, and other pieces of its part from the bag.

#include "Classes/game/gear/MaterialPanel.h"

class EquipSelMatPanel : public MaterialPanel {
public:
  EquipSelMatPanel();

private:
  eng::Ref<MaterialRow> makeRow() const override;
};
