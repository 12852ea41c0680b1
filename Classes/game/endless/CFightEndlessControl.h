#pragma once
// The endless mode.

#include "Classes/basic/panel/ClosedPanel.h"
#include "Classes/basic/tool/OnDemand.h"

class CFightEndlessControl {
public:
  BasePanel& getEndlessRankPanel() { return m_rankPanel.get(); }
  // CRankControl has the answers about the best runs. The place counts from 0; -1 is none.
  void onRankList() {}
  void onMyRank(int /*place*/) {}

private:
  OnDemand<ClosedPanel> m_rankPanel;
};
