#pragma once
// Talks to the server about the black market, the limited store and the plain one.

#include "Classes/basic/net/QBaseProxy.h"

class ShopProxy : public QBaseProxy {
public:
  ShopProxy();

  // Slots are counted from 0, as the last answer listed the goods.
  void sendBlackShopQueryRqst() { request(vmsg::CMD_PLAYER_QUERY_BLACK_MARKET); }
  void sendBlackShopBuyRqst(uint32_t slot);
  void sendBlackShopResetRqst() { request(vmsg::CMD_PLAYER_RESET_BLACK_MARKET); }
  void sendRestrictShopQueryRqst() { request(vmsg::CMD_STORE_QUERY_LIMITED); }
  void sendRestrictShopBuyRqst(uint32_t slot);
  // Of the plain store, which has no offers of its own: it sells what it is asked for.
  void sendStoreBuyRqst(uint32_t thingType, uint32_t cfgID, uint32_t count);
};
