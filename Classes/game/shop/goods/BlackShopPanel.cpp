/*
 * Turns the black market's answer into goods and a countdown, and sells an early renewal. The
 * answers to a query, a purchase and a renewal all end in updateUI, which also takes down the
 * loading screen. A renewal goes from offerRefresh through the question about its cost to
 * refreshFun.
 */
#include "Classes/game/shop/goods/BlackShopPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/frag/FragControl.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/shop/goods/BlackShopItemInfoPanel.h"
#include "Classes/game/tips/PromptPayPanel.h"
#include "Classes/game/tips/TipControl.h"

namespace {

constexpr int kRefreshText = 2003;

}  // namespace

void BlackShopPanel::initUI() {
  GoodsPanel::initUI();
  whenTapped("refresh_btn", &BlackShopPanel::offerRefresh);
}

void BlackShopPanel::onOpen() {
  GoodsPanel::onOpen();
  // The detail panel shows how many fragments the player has, so their numbers are asked for at
  // each opening.
  the<FragControl>().getProxy().sendQueryDebrisBagRqst();
}

void BlackShopPanel::query() {
  the<ShopControl>().getProxy().sendBlackShopQueryRqst();
  showLoading();
}

GoodInfoPanel& BlackShopPanel::infoPanel() {
  return the<ShopControl>().getBlackShopItemInfoPanel();
}

void BlackShopPanel::updateUI(const vmsg::CSBlackMarketInfo& market) {
  closeLoading();
  m_resetCost = market.resetcost();
  m_resetsLeft = market.remainresetcnt();
  // This is already a span of time, so no present time is taken off.
  m_countdown.start(market.remaintime());
  unsigned slot = 0;
  for (const vmsg::CSBlackProductInfo& product : market.products()) {
    // Slots follow the order of the answer, 0 for the first product, and an order sends this
    // number back.
    showGood({.slot = slot++,
              .thing = {product.producttype(), product.productcfgid(), product.productcnt()},
              .currency = product.currtype(),
              .price = product.currcnt(),
              .isBought = product.hasbought() != 0});
  }
}

void BlackShopPanel::choose(const Good& good) {
  if (!good.isBought) showInfo(good);
}

void BlackShopPanel::offerRefresh() {
  TipControl& tips = the<TipControl>();
  // Without resets left no gold is asked for; the player is led to the VIP offer instead.
  if (m_resetsLeft == 0) return tips.getPromptPayPanel().openWithVIPModule(vmsg::VIP_BLACK_MARKET);
  tips.GoldCostTip(m_resetCost, {this, &BlackShopPanel::refreshFun}, TextStr(kRefreshText));
}

void BlackShopPanel::refreshFun() {
  the<ShopControl>().getProxy().sendBlackShopResetRqst();
  showLoading();
}
