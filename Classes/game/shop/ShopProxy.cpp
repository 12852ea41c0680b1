/*
 * Ties the shops' commands to the handlers of their answers and builds the requests. What comes
 * back about the black market and the limited store goes on to ShopControl, which passes it to the
 * open panels; a plain purchase ends in a short tip.
 */
#include "Classes/game/shop/ShopProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/game/shop/ShopControl.h"

namespace {

constexpr int kBoughtText = 1503;

void tellBought() { the<CPopTipLayer>().ShowTipStr(TextStr(kBoughtText)); }

}  // namespace

ShopProxy::ShopProxy() {
  // Querying and resetting the black market share one handler, since both bring the whole market.
  // The plain purchase has a handler without data, so its tip cannot say what was bought.
  listen({
      REPLY_HEADER(vmsg::CMD_STORE_BUY, tellBought),
      REPLY_OR_NOTHING(vmsg::CMD_PLAYER_QUERY_BLACK_MARKET, playerrespond, queryblackmarket_rsp,
                       the<ShopControl>().onBlackMarket),
      REPLY_OR_NOTHING(vmsg::CMD_PLAYER_BUY_BLACK_MARKET, playerrespond, buyblackmarket_rsp,
                       the<ShopControl>().onBlackMarketBought),
      REPLY_OR_NOTHING(vmsg::CMD_PLAYER_RESET_BLACK_MARKET, playerrespond, resetblackmarket_rsp,
                       the<ShopControl>().onBlackMarket),
      REPLY_OR_NOTHING(vmsg::CMD_STORE_QUERY_LIMITED, panicbuyingrespond, status_query_response,
                       the<ShopControl>().onLimitedStore),
      REPLY_OR_NOTHING(vmsg::CMD_STORE_BUY_LIMITED, panicbuyingrespond, buying_response,
                       the<ShopControl>().onLimitedStoreBought),
  });
}

void ShopProxy::sendBlackShopBuyRqst(uint32_t slot) {
  // The slot sits directly in the player's request, whereas the limited store wraps it in a
  // message of its own.
  request(vmsg::CMD_PLAYER_BUY_BLACK_MARKET)->mutable_playerrequest()->set_buyblackmarketrqst(slot);
}

void ShopProxy::sendRestrictShopBuyRqst(uint32_t slot) {
  request(vmsg::CMD_STORE_BUY_LIMITED)
      ->mutable_panicbuyingrequst()
      ->mutable_buying_request()
      ->set_idx(slot);
}

void ShopProxy::sendStoreBuyRqst(uint32_t thingType, uint32_t cfgID, uint32_t count) {
  // The request is held in a variable because three fields are filled one after another. The
  // reference to the purchase points into it and must not outlive it.
  Request rqst = request(vmsg::CMD_STORE_BUY);
  auto& purchase = *rqst->mutable_storerequest()->mutable_storebuy_rqst();
  purchase.set_type(thingType);
  purchase.set_cfgid(cfgID);
  purchase.set_cnt(count);
}
