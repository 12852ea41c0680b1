#pragma once
// The account's roles to choose from.

#include "Classes/basic/panel/ClosedPanel.h"

class ChooseRolePanel : public ClosedPanel {
public:
  void updateUI() {}
};
