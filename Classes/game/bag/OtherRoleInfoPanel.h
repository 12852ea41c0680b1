#pragma once
// Another player's hero and what it wears.

#include "Classes/basic/panel/ClosedPanel.h"

class OtherRoleInfoPanel : public ClosedPanel {
public:
  void updateUI() {}
};
