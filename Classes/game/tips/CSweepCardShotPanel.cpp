/*
 * Asks for the sweep card product on opening and writes its count and price on the buy button when
 * the answer comes. The answer is kept, because a later tap on the button buys from it.
 */
#include "Classes/game/tips/CSweepCardShotPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/game/vip/VIPControl.h"
#include "Classes/game/vip/VIPPanel.h"
#include "Classes/rules/Limits.h"

namespace {

constexpr int kOfferText = 2022;

}  // namespace

void CSweepCardShotPanel::initUI() {
  widget<eng::ui::Button>("challenge_btn").setPictures("icon/entry/ie00028up.png");
  widget<eng::ui::Button>("charge_btn").setPictures("icon/entry/ie00009up.png");
  whenTapped("challenge_btn", &CSweepCardShotPanel::close);
  // Opens the VIP panel without closing this one.
  whenTapped("charge_btn", [] { the<VIPControl>().getVIPPanel().open(); });
  whenTapped(*m_buy, &CSweepCardShotPanel::doBuy);
}

void CSweepCardShotPanel::onOpen() {
  // Forgets the answer of an earlier opening, so that doBuy() finds no product and does nothing
  // until the new one arrives.
  m_reply.Clear();
  the<UserGoldControl>().getProxy().sendQueryRMBStoreItemRqst(rules::kSweepCardProduct);
  showLoading();
}

void CSweepCardShotPanel::updateUI(const vmsg::CSQueryRMBStoreItemRsp& reply) {
  closeLoading();
  m_reply = reply;
  const vmsg::CSRMBStoreProductInfo& product = reply.productinfo();
  m_buy->setTitle(CVLib::formatText(TextStr(kOfferText), product.elmtcnt(), product.price()));
}

void CSweepCardShotPanel::doBuy() {
  if (m_reply.has_productinfo())
    the<UserGoldControl>().startBuy(BuyProductInfo::of(m_reply.productinfo()));
}
