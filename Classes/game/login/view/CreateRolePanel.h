#pragma once
// Makes a new role: its hero and its name.

#include "Classes/basic/panel/ClosedPanel.h"

class CreateRolePanel : public ClosedPanel {
public:
  // The name was refused.
  void showTip() {}
};
