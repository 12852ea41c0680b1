#pragma once
// The shops.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/shop/BuyMonthCardPanel.h"
#include "Classes/game/shop/FirstChargePanel.h"
#include "Classes/game/shop/RmbShopPanel.h"

class ShopControl {
public:
  RmbShopPanel& getRmbShopPanel() { return m_rmbShopPanel.get(); }
  BuyMonthCardPanel& getBuyMonthCardPanel() { return m_buyMonthCardPanel.get(); }
  FirstChargePanel& getFirstChargePanel() { return m_firstChargePanel.get(); }
  // Shows in the open shop that a purchase is under way, or no longer.
  void setRMBBuyLoading(bool /*isLoading*/) {}

  void finalize() {
    m_rmbShopPanel.release();
    m_buyMonthCardPanel.release();
    m_firstChargePanel.release();
  }

private:
  OnDemand<RmbShopPanel> m_rmbShopPanel;
  OnDemand<BuyMonthCardPanel> m_buyMonthCardPanel;
  OnDemand<FirstChargePanel> m_firstChargePanel;
};
