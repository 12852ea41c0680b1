#pragma once
// What a new level brings.

#include "Classes/basic/panel/ClosedPanel.h"

class LevelUpPanel : public ClosedPanel {
public:
  void levelup(int /*before*/, int /*now*/) {}
};
