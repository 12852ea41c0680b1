#pragma once
// The endless mode.

#include "Classes/basic/panel/ClosedPanel.h"
#include "Classes/basic/tool/OnDemand.h"

class CFightEndlessControl {
public:
  BasePanel& getEndlessRankPanel() { return m_rankPanel.get(); }

private:
  OnDemand<ClosedPanel> m_rankPanel;
};
