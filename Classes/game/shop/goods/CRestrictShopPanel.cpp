/*
 * Shows the limited store's goods with what is left of them, and tells the player why one cannot
 * be had. Queries and purchases both end in updateUI, but only a query's answer starts the
 * countdown again.
 */
#include "Classes/game/shop/goods/CRestrictShopPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/shop/goods/CRestrictShopItemInfoPanel.h"

namespace {

enum TextID { TEXT_BOUGHT_ALREADY = 2012, TEXT_SOLD_OUT = 2013 };

}  // namespace

void CRestrictShopPanel::query() {
  the<ShopControl>().getProxy().sendRestrictShopQueryRqst();
  showLoading();
}

GoodInfoPanel& CRestrictShopPanel::infoPanel() {
  return the<ShopControl>().getRestrictItemInfoPanel();
}

void CRestrictShopPanel::updateUI(const vmsg::CSPanicBuyingStoreQueryRsp& store, bool withTime) {
  closeLoading();
  // The refresh is a point in time, so the present is taken off: 1000 at time 940 starts the
  // countdown at 60.
  if (withTime) m_countdown.start(store.nextrefreshtime() - the<Global>().getSvrTimeRelative());
  unsigned slot = 0;
  for (const vmsg::CSPanicBuyingStoreItem& item : store.items()) {
    // The number bought is capped at the total, so 12 bought of 10 leaves a stock of 0.
    showGood({.slot = slot++,
              .thing = {item.type(), item.cfgid(), item.eachbuyingcnt()},
              .currency = item.consumingtype(),
              .price = item.price(),
              .isBought = item.mybuyingstatus() != 0,
              .stock = item.totalbuycnt() - std::min(item.totalboughtcnt(), item.totalbuycnt())});
  }
}

void CRestrictShopPanel::choose(const Good& good) {
  // This check comes first, so a good both bought and sold out is reported as bought.
  if (good.isBought) return the<CommonDialog>().show(TextStr(TEXT_BOUGHT_ALREADY));
  if (good.isSoldOut()) return the<CommonDialog>().show(TextStr(TEXT_SOLD_OUT));
  showInfo(good);
}
