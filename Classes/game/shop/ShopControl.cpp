/*
 * Hands out the shops' panels and passes on the server's answers and changes of the player's
 * money. These go through ifOpen, so they reach a panel only while it is open and never open one.
 * A purchase also asks for the bag that the goods may have gone to, whether or not the shop is
 * still on screen.
 */
#include "Classes/game/shop/ShopControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/frag/FragControl.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/game/shop/BuyMonthCardPanel.h"
#include "Classes/game/shop/FirstChargePanel.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/shop/goods/BlackShopItemInfoPanel.h"
#include "Classes/game/shop/goods/BlackShopPanel.h"
#include "Classes/game/shop/goods/CRestrictShopItemInfoPanel.h"
#include "Classes/game/shop/goods/CRestrictShopPanel.h"

BlackShopPanel& ShopControl::getBlackShopPanel() { return m_blackShopPanel.get(); }
BlackShopItemInfoPanel& ShopControl::getBlackShopItemInfoPanel() {
  return m_blackShopItemInfoPanel.get();
}
CRestrictShopPanel& ShopControl::getRestrictShopPanel() { return m_restrictShopPanel.get(); }
CRestrictShopItemInfoPanel& ShopControl::getRestrictItemInfoPanel() {
  return m_restrictItemInfoPanel.get();
}
RmbShopPanel& ShopControl::getRmbShopPanel() { return m_rmbShopPanel.get(); }
BuyMonthCardPanel& ShopControl::getBuyMonthCardPanel() { return m_buyMonthCardPanel.get(); }
FirstChargePanel& ShopControl::getFirstChargePanel() { return m_firstChargePanel.get(); }

// Fetch these five panels through their getters again after this call instead of keeping an
// earlier reference.
void ShopControl::finalize() {
  m_blackShopPanel.release();
  m_blackShopItemInfoPanel.release();
  m_rmbShopPanel.release();
  m_buyMonthCardPanel.release();
  m_firstChargePanel.release();
}

void ShopControl::setRMBBuyLoading(bool isLoading) {
  // The loading screen belongs to no single panel, so both calls are made on the class. Here it is
  // given doubtPayment as a handler, which the shops' ordinary requests do without.
  if (isLoading)
    BasePanel::showLoading({&the<UserGoldControl>(), &UserGoldControl::doubtPayment});
  else
    BasePanel::closeLoading();
}

void ShopControl::updatePrices() {
  // The charge store is left out, as its products are not paid for with coins or gold.
  m_blackShopPanel.ifOpen(&BlackShopPanel::updatePrices);
  m_blackShopItemInfoPanel.ifOpen(&BlackShopItemInfoPanel::updatePrice);
  m_restrictShopPanel.ifOpen(&CRestrictShopPanel::updatePrices);
  m_restrictItemInfoPanel.ifOpen(&CRestrictShopItemInfoPanel::updatePrice);
}

void ShopControl::onBlackMarket(const vmsg::CSBlackMarketInfo& market) {
  m_blackShopPanel.ifOpen(&BlackShopPanel::updateUI, market);
}

void ShopControl::onBlackMarketBought(const vmsg::CSBlackMarketInfo& market) {
  // The answer to a purchase carries the whole market, so it is shown just like that to a query.
  onBlackMarket(market);
  // BlackShopItemInfoPanel counts fragments through FragControl, whose numbers may be out of date
  // after a purchase.
  the<FragControl>().getProxy().sendQueryDebrisBagRqst();
}

void ShopControl::onLimitedStore(const vmsg::CSPanicBuyingStoreQueryRsp& store) {
  // A query's answer brings the time of the next refresh, so the countdown is started from it.
  m_restrictShopPanel.ifOpen(&CRestrictShopPanel::updateUI, store, true);
}

void ShopControl::onLimitedStoreBought(const vmsg::CSPanicBuyingStoreBuyRsp& reply) {
  // The status after a purchase redraws the goods, while false leaves the countdown running.
  m_restrictShopPanel.ifOpen(&CRestrictShopPanel::updateUI, reply.curstatus(), false);
  the<BagControl>().sendQueryBagInfoRqst();
}
