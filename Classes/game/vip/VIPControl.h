#pragma once
// The VIP levels and what they allow.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/vip/BuyCoinPanel.h"
#include "Classes/game/vip/VIPPanel.h"

class VIPControl {
public:
  VIPPanel& getVIPPanel() { return m_vipPanel.get(); }
  BuyCoinPanel& getBuyCoinPanel() { return m_buyCoinPanel.get(); }

  void updateGold() {}

  void finalizePanel() {
    m_vipPanel.release();
    m_buyCoinPanel.release();
  }

private:
  OnDemand<VIPPanel> m_vipPanel;
  OnDemand<BuyCoinPanel> m_buyCoinPanel;
};
