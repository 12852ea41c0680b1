#include "Classes/game/pay/UserGoldProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/shop/ShopControl.h"

UserGoldProxy::UserGoldProxy() {
  listen({
      REPLY(vmsg::CMD_GOLD_BUY_STORE, goldrespond, buyrmbstorersp,
            the<UserGoldControl>().onBuyRMBStoreRsp),
      REPLY(vmsg::CMD_GOLD_QUERY_STORE, goldrespond, queryrmbstorersp,
            the<ShopControl>().getRmbShopPanel().updateUI),
      REPLY(vmsg::CMD_GOLD_QUERY_STORE_ITEM, goldrespond, querysingleitemrsp,
            the<UserGoldControl>().onQueryRMBStoreItemRsp),
  });
}

void UserGoldProxy::sendQueryRMBStoreRqst() { request(vmsg::CMD_GOLD_QUERY_STORE); }

void UserGoldProxy::sendQueryRMBStoreItemRqst(uint32_t productID) {
  request(vmsg::CMD_GOLD_QUERY_STORE_ITEM)
      ->mutable_goldrequest()
      ->mutable_querysingleitemrqst()
      ->set_productid(productID);
}

void UserGoldProxy::sendBuyRMBStoreRqst(const std::string& order) {
  request(vmsg::CMD_GOLD_BUY_STORE)
      ->mutable_goldrequest()
      ->mutable_buyrmbstorerqst()
      ->set_str(order);
}

void UserGoldProxy::fault(const vmsg::CSCommonErrMsg& error) {
  if (error.rqstcmdid() == vmsg::CMD_GOLD_BUY_STORE) the<UserGoldControl>().endPayment();
}
