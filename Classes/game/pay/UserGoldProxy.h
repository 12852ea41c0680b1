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
  // Gold for an order in plain words.
  void sendBuyMessage(const std::string& order);
  // An application store of its own takes the money between these two.
  void sendAppAuthedBuyRqst(const std::string& productID, uint32_t count);
  void sendAppAuthedBuySucceedRqst(const vmsg::CSAppAuthedBuyRsp& order);

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
