#pragma once
// Talks to the server about purchases for real money.

#include <cstdint>
#include <string>

#include "Classes/basic/net/QBaseProxy.h"

class UserGoldProxy : public QBaseProxy {
public:
  UserGoldProxy();

  void sendQueryRMBStoreRqst();
  void sendQueryRMBStoreItemRqst(uint32_t productID);
  // The order as a JSON text; the reply brings what the channel needs for the payment.
  void sendBuyRMBStoreRqst(const std::string& order);

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
