#pragma once
// Buys things for real money. Nothing is for sale yet.

#include "Classes/game/pay/BuyProductInfo.h"
#include "Classes/game/pay/UserGoldProxy.h"

class UserGoldControl {
public:
  UserGoldProxy& getProxy() { return m_proxy; }
  void startBuy(const BuyProductInfo& /*product*/) {}

private:
  UserGoldProxy m_proxy;
};
