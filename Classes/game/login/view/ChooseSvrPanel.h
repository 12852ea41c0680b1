#pragma once
// All servers to choose from.

#include "Classes/basic/panel/ClosedPanel.h"

class ChooseSvrPanel : public ClosedPanel {
public:
  // Does nothing while the panel is closed.
  void updateSvrList() {}
};
