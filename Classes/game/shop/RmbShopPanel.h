#pragma once
// The shop for real money.

#include "Classes/basic/panel/ClosedPanel.h"

class RmbShopPanel : public ClosedPanel {
public:
  void switchTab(int /*tab*/) {}
};
