#pragma once
// Buys things for real money. The game server issues an order, the channel's service takes the
// money for it, and the server hands out the goods by itself.

#include "Classes/ProtoDescCpp/CSGoldMsg.pb.h"
#include "Classes/game/pay/BuyProductInfo.h"
#include "Classes/game/pay/UserGoldProxy.h"

class UserGoldControl : public eng::Object {
public:
  UserGoldProxy& getProxy() { return m_proxy; }

  // Nothing while another payment is under way.
  void startBuy(const BuyProductInfo& product);
  bool isPaying() const { return m_payment == Payment::UNDER_WAY; }
  // The wait is over: the player reads why, and may try again. The answer may still come.
  void doubtPayment();
  // However it went: what it may have brought is asked for.
  void endPayment();
  // The channel wants a fresh order for the same product.
  void doReSendBuy();
  void onBuyRMBStoreRsp(const vmsg::CSBuyRMBStoreRsp& reply);
  // For whichever prompt has asked for the product.
  void onQueryRMBStoreItemRsp(const vmsg::CSQueryRMBStoreItemRsp& reply);

  // --- Paid in an application store, which takes the money for the server's order by itself
  void onAppAuthedBuyRsp(const vmsg::CSAppAuthedBuyRsp& order);
  void onAppAuthedBuyDone(bool isSuccess);

  // Tells the channel who plays, once after each login.
  void doLoginSubmitPlayerinfo();

private:
  enum class Payment { NONE, UNDER_WAY, UNANSWERED };

  void order();
  std::string makeOrder() const;
  void doSDKPay(const std::string& orderID, const std::string& payInfo);

  UserGoldProxy m_proxy;
  BuyProductInfo m_product;  // the one that is being bought
  Payment m_payment = Payment::NONE;
  vmsg::CSAppAuthedBuyRsp m_appOrder;
};
