#pragma once
// The shops.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/shop/RmbShopPanel.h"

class ShopControl {
public:
  RmbShopPanel& getRmbShopPanel() { return m_rmbShopPanel.get(); }

  void finalize() { m_rmbShopPanel.release(); }

private:
  OnDemand<RmbShopPanel> m_rmbShopPanel;
};
