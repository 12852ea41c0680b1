#pragma once
// The player's hero, what it wears, and the bag.

#include "Classes/basic/panel/ClosedPanel.h"

class RoleInfoPanel : public ClosedPanel {
public:
  void updateUI() {}
};
