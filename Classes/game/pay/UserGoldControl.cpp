/*
 * Carries one purchase at a time from startBuy() to endPayment(). order() either calls the channel
 * directly or sends a JSON order to the server, whose reply leads through onBuyRMBStoreRsp() to
 * doSDKPay(). m_payment guards this path: UNDER_WAY blocks a second purchase, while UNANSWERED
 * allows a new one and can still be closed by a late answer. The orders of an application store
 * take a separate path through m_appOrder and leave m_payment alone.
 */
#include "Classes/game/pay/UserGoldControl.h"

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/shop/BuyMonthCardPanel.h"
#include "Classes/game/shop/FirstChargePanel.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/tips/CSweepCardShotPanel.h"
#include "Classes/game/tips/ItemLackPanel.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/platform/ChannelInf.h"
#include "Classes/platform/ChannelInfoCallback.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"

using eng::log;

namespace {

constexpr int kNoAnswerText = 1119;

}  // namespace

void UserGoldControl::startBuy(const BuyProductInfo& product) {
  // A second purchase only brings the loading display back. m_product must not change here,
  // because makeOrder() and doSDKPay() read it at different moments of the same payment.
  if (isPaying()) return the<ShopControl>().setRMBBuyLoading(true);
  m_product = product;
  order();
}

void UserGoldControl::doubtPayment() {
  // A payment that has already ended is not doubted, so a late call shows no message. m_product
  // stays as it is, which lets doReSendBuy() order it again.
  if (!isPaying()) return;
  m_payment = Payment::UNANSWERED;
  the<Global>().refreshAllowances();
  the<CommonDialog>().show(TextStr(kNoAnswerText));
}

void UserGoldControl::endPayment() {
  // The state is cleared within the test, so a payment is closed once however many failures report
  // it, and further calls do nothing. An UNANSWERED payment is closed here as well.
  if (std::exchange(m_payment, Payment::NONE) == Payment::NONE) return;
  the<ShopControl>().setRMBBuyLoading(false);
  the<Global>().refreshAllowances();
  the<ShopControl>().getFirstChargePanel().updateEntry();
}

void UserGoldControl::order() {
  // The state must be set before anything is sent. A refusal in doSDKPay() calls endPayment()
  // within this same call, and with the state still at NONE that would do nothing and leave the
  // loading display on.
  m_payment = Payment::UNDER_WAY;
  the<ShopControl>().setRMBBuyLoading(true);
  log("[trace]UserGoldControl::startBuy,uid=[%s],productId=[%s],productCount=[%d],"
      "realPayMoney=[%d]",
      ChannelInf::GetSDKUid().c_str(), m_product.productID.c_str(), m_product.count,
      m_product.realPayMoney);
  // With this flag the server is not asked for an order; the channel is called at once.
  if (ChannelInfoCallback::m_bIsAnySdk) return doSDKPay("", "");
  m_proxy.sendBuyRMBStoreRqst(makeOrder());
}

// The uin and the zone go out as strings, the amounts and the count as JSON numbers: a product
// with a price of 6 gives a realPayMoney of 600. The writer escapes the texts, so a quotation mark
// in a product's name cannot break the order.
std::string UserGoldControl::makeOrder() const {
  const UserInfo& user = the<UserObj>().info;
  rapidjson::StringBuffer text;
  rapidjson::Writer<rapidjson::StringBuffer> order(text);
  const auto member = [&](const char* name, const std::string& value) {
    order.Key(name);
    order.String(value.c_str());
  };
  const auto number = [&](const char* name, int value) {
    order.Key(name);
    order.Int(value);
  };
  order.StartObject();
  member("channel", ChannelInf::GetChannelName());
  member("uid", ChannelInf::GetSDKUid());
  member("token", ChannelInf::GetPayToken());
  member("appUid", std::to_string(user.uin));
  member("serverId", std::to_string(user.zoneID));
  member("productName", m_product.name);
  number("realPayMoney", m_product.realPayMoney);
  number("singlePrice", m_product.singlePrice);
  member("ext", "ext");
  number("productCount", m_product.count);
  member("productId", m_product.productID);
  order.EndObject();
  return text.GetString();
}

// An UNANSWERED payment may be ordered again too, and is then UNDER_WAY once more.
void UserGoldControl::doReSendBuy() {
  log("[trace]UserGoldControl::doReSendBuy");
  if (m_payment != Payment::NONE) order();  // else whoever was buying has logged out
}

void UserGoldControl::onBuyRMBStoreRsp(const vmsg::CSBuyRMBStoreRsp& reply) {
  log("[trace]UserGoldControl::onBuyRMBStoreRsp,answer of %zu bytes", reply.str().size());
  // The bag is taken over before the text is parsed, so it is kept even when the payment fails
  // below.
  if (reply.has_baginfo()) the<BagControl>().setBagInfo(reply.baginfo());

  const rapidjson::Document payment = eng::json::parse(reply.str());
  if (payment.HasParseError()) {
    log("[error]UserGoldControl::doSDKPay,fail to parse rsp json,error=[%s]",
        eng::json::problem(payment));
    return endPayment();
  }
  // Gives null, and logs the name, both for a missing member and for one that is not a string. The
  // second member is looked up only when the first was found, so a bad reply logs one of them.
  const auto textOf = [&](const char* name) {
    const auto* const value = eng::json::find(payment, name);
    const bool isText = value && value->IsString();
    if (!isText) log("[error]UserGoldControl::doSDKPay,fail to get %s", name);
    return isText ? value : nullptr;
  };
  const auto* const orderID = textOf("orderId");
  const auto* const payInfo = orderID ? textOf("payInfo") : nullptr;
  if (!payInfo) return endPayment();
  doSDKPay(orderID->GetString(), payInfo->GetString());
}

void UserGoldControl::doSDKPay(const std::string& orderID, const std::string& payInfo) {
  const UserInfo& user = the<UserObj>().info;
  log("[trace]UserGoldControl::doSDKPay");
  const int refusal = ChannelInf::Buy(
      orderID, std::to_string(user.uin), user.nick, std::to_string(user.zoneID), m_product.name,
      m_product.productID, payInfo, m_product.count, m_product.realPayMoney);
  // Zero leaves the payment under way until endPayment() or doubtPayment() is called. endPayment()
  // keeps m_product, which the lines below still read.
  if (refusal != 0) endPayment();  // no answer will come
  log("[trace]UserGoldControl::doSDKPay,orderId=[%s],uidInGame=[%u],userNameInGame=[%s],"
      "serverId=[%d],productId=[%s],productCount=[%d],realPayMoney=[%d]",
      orderID.c_str(), user.uin, user.nick.c_str(), user.zoneID, m_product.productID.c_str(),
      m_product.count, m_product.realPayMoney);
  the<EvtLogControl>().logTDGamePay(orderID, m_product.productID, m_product.realPayMoney, "CNY",
                                    "sdk");
}

void UserGoldControl::onQueryRMBStoreItemRsp(const vmsg::CSQueryRMBStoreItemRsp& reply) {
  // The reply does not say which prompt asked, so each one is tested by itself, and several may
  // take the same answer.
  CSweepCardShotPanel& sweepCards = the<TipControl>().getSweepCardShotPanel();
  if (sweepCards.isOpen()) sweepCards.updateUI(reply);
  BuyMonthCardPanel& monthCard = the<ShopControl>().getBuyMonthCardPanel();
  if (monthCard.isOpen()) monthCard.updateProductInfo(reply.productinfo());
  ItemLackPanel& itemLack = the<TipControl>().getItemLackPanel();
  if (itemLack.isPaying()) itemLack.showProductInfo(reply.productinfo());
}

void UserGoldControl::onAppAuthedBuyRsp(const vmsg::CSAppAuthedBuyRsp& order) {
  // Kept until the store reports success, since that report carries no order of its own. A newer
  // order replaces it.
  m_appOrder = order;
  log("[trace]UserGoldControl::onAppAuthedBuyRsp,orderId=[%s],productId=[%s],num=[%u]",
      order.orderid().c_str(), order.productid().c_str(), order.count());
}

// The loading display goes off whatever the result. Clearing the order after sending makes
// has_orderid() stop a second report, while a failure keeps the order for a later success.
void UserGoldControl::onAppAuthedBuyDone(bool isSuccess) {
  log("[trace]UserGoldControl::onAppAuthedBuyDone,bIsSuccess=[%d]", isSuccess);
  the<ShopControl>().setRMBBuyLoading(false);
  if (!isSuccess || !m_appOrder.has_orderid()) return;  // each order is reported once
  m_proxy.sendAppAuthedBuySucceedRqst(m_appOrder);
  m_appOrder.Clear();
}

void UserGoldControl::doLoginSubmitPlayerinfo() {
  const UserInfo& user = the<UserObj>().info;
  const std::string uin = std::to_string(user.uin);
  const std::string level = std::to_string(user.level);
  ChannelInf::submitPlayerInfo(uin, user.nick, level, user.zoneID, user.zoneName);
  log("[trace]UserGoldControl::doLoginSubmitPlayerinfo,uidInGame=[%s],userNameInGame=[%s],"
      "roleLv=[%s],zoneID=[%d],zoneName=[%s]",
      uin.c_str(), user.nick.c_str(), level.c_str(), user.zoneID, user.zoneName.c_str());
}
