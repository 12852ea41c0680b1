#pragma once
// The shops: the black market and the limited store, which take coins and gold (goods/), and the
// charge store with its two offers, the month card and the gift for the first top-up.
//
//   the<ShopControl>().getRmbShopPanel().open();

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/shop/ShopProxy.h"

class BlackShopItemInfoPanel;
class BlackShopPanel;
class BuyMonthCardPanel;
class CRestrictShopItemInfoPanel;
class CRestrictShopPanel;
class FirstChargePanel;
class RmbShopPanel;

class ShopControl {
public:
  ShopProxy& getProxy() { return m_proxy; }

  // --- Panels
  BlackShopPanel& getBlackShopPanel();
  BlackShopItemInfoPanel& getBlackShopItemInfoPanel();
  CRestrictShopPanel& getRestrictShopPanel();
  CRestrictShopItemInfoPanel& getRestrictItemInfoPanel();
  RmbShopPanel& getRmbShopPanel();
  BuyMonthCardPanel& getBuyMonthCardPanel();
  FirstChargePanel& getFirstChargePanel();
  // Lets go of all but the limited store's.
  void finalize();

  // While a payment is under way the screen takes no touch.
  void setRMBBuyLoading(bool isLoading);
  // The player's coins or gold have changed.
  void updatePrices();

  // --- The server's answers
  void onBlackMarket(const vmsg::CSBlackMarketInfo& market);
  void onBlackMarketBought(const vmsg::CSBlackMarketInfo& market);
  void onLimitedStore(const vmsg::CSPanicBuyingStoreQueryRsp& store);
  void onLimitedStoreBought(const vmsg::CSPanicBuyingStoreBuyRsp& reply);

private:
  ShopProxy m_proxy;
  OnDemand<BlackShopPanel> m_blackShopPanel;
  OnDemand<BlackShopItemInfoPanel> m_blackShopItemInfoPanel;
  OnDemand<CRestrictShopPanel> m_restrictShopPanel;
  OnDemand<CRestrictShopItemInfoPanel> m_restrictItemInfoPanel;
  OnDemand<RmbShopPanel> m_rmbShopPanel;
  OnDemand<BuyMonthCardPanel> m_buyMonthCardPanel;
  OnDemand<FirstChargePanel> m_firstChargePanel;
};
