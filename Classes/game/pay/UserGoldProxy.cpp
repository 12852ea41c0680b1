/*
 * Sends the purchase requests and passes the replies on to UserGoldControl or to the shop's panel.
 * The send methods fill the message that request() gives them and make no send call of their own,
 * so sending lies with request() and the handle it returns.
 */
#include "Classes/game/pay/UserGoldProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/shop/ShopControl.h"

UserGoldProxy::UserGoldProxy() {
  // The replies with content share goldrespond; the third argument names the part of it that the
  // handler takes.
  listen({
      REPLY_OR_NOTHING(vmsg::CMD_GOLD_BUY_STORE, goldrespond, buyrmbstorersp,
                       the<UserGoldControl>().onBuyRMBStoreRsp),
      REPLY_OR_NOTHING(vmsg::CMD_GOLD_QUERY_STORE, goldrespond, queryrmbstorersp,
                       the<ShopControl>().getRmbShopPanel().updateUI),
      REPLY_OR_NOTHING(vmsg::CMD_GOLD_QUERY_STORE_ITEM, goldrespond, querysingleitemrsp,
                       the<UserGoldControl>().onQueryRMBStoreItemRsp),
      REPLY_OR_NOTHING(vmsg::CMD_GOLD_APP_ORDER, goldrespond, appauthedbuyrsp,
                       the<UserGoldControl>().onAppAuthedBuyRsp),
      // What they have brought comes as news.
      REPLY_HEADER(vmsg::CMD_GOLD_APP_ORDER_DONE, [] {}),
      REPLY_HEADER(vmsg::CMD_GOLD_BUY, [] {}),
  });
}

// The command alone is the whole question, so no field is filled.
void UserGoldProxy::sendQueryRMBStoreRqst() { request(vmsg::CMD_GOLD_QUERY_STORE); }

void UserGoldProxy::sendQueryRMBStoreItemRqst(uint32_t productID) {
  request(vmsg::CMD_GOLD_QUERY_STORE_ITEM)
      ->mutable_goldrequest()
      ->mutable_querysingleitemrqst()
      ->set_productid(productID);
}

// The text travels as one string field; its members are put together in
// UserGoldControl::makeOrder().
void UserGoldProxy::sendBuyRMBStoreRqst(const std::string& order) {
  request(vmsg::CMD_GOLD_BUY_STORE)
      ->mutable_goldrequest()
      ->mutable_buyrmbstorerqst()
      ->set_str(order);
}

void UserGoldProxy::sendBuyMessage(const std::string& order) {
  request(vmsg::CMD_GOLD_BUY)->mutable_goldrequest()->mutable_buygoldrqst()->set_str(order);
}

void UserGoldProxy::sendAppAuthedBuyRqst(const std::string& productID, uint32_t count) {
  // The handle is held in a variable because two fields of the same message are filled.
  Request rqst = request(vmsg::CMD_GOLD_APP_ORDER);
  auto& purchase = *rqst->mutable_goldrequest()->mutable_appauthedbuyrqst();
  purchase.set_productid(productID);
  purchase.set_count(count);
}

// Gives the server its own order back. The values are copied into the request, so
// onAppAuthedBuyDone() may clear the order right after this call.
void UserGoldProxy::sendAppAuthedBuySucceedRqst(const vmsg::CSAppAuthedBuyRsp& order) {
  Request rqst = request(vmsg::CMD_GOLD_APP_ORDER_DONE);
  auto& payment = *rqst->mutable_goldrequest()->mutable_appauthedbuysucceedrqst();
  payment.set_productid(order.productid());
  payment.set_totalmoneyamount(order.totalmoneyamount());
  payment.set_orderid(order.orderid());
  payment.set_count(order.count());
}

void UserGoldProxy::fault(const vmsg::CSCommonErrMsg& error) {
  // Only this command has a payment waiting for its reply. Without this, m_payment would stay
  // UNDER_WAY and block the next purchase; a failed query must not end a payment.
  if (error.rqstcmdid() == vmsg::CMD_GOLD_BUY_STORE) the<UserGoldControl>().endPayment();
}
