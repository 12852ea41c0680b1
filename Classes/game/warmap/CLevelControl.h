#pragma once
// Leads into the stages and out of them.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/warmap/CLevelEnterPanel.h"

class CLevelControl {
public:
  CLevelEnterPanel& getEnterPanel() { return m_enterPanel.get(); }

private:
  OnDemand<CLevelEnterPanel> m_enterPanel;
};
