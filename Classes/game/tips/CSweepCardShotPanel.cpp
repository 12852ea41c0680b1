#include "Classes/game/tips/CSweepCardShotPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/game/vip/VIPControl.h"
#include "Classes/game/vip/VIPPanel.h"
#include "Classes/rules/Limits.h"

void CSweepCardShotPanel::initUI() {
  widget<eng::ui::Button>("challenge_btn").setPictures("icon/entry/ie00028up.png");
  widget<eng::ui::Button>("charge_btn").setPictures("icon/entry/ie00009up.png");
  whenTapped("challenge_btn", &CSweepCardShotPanel::close);
  whenTapped("charge_btn", [] { the<VIPControl>().getVIPPanel().open(); });
  whenTapped("buy_btn", &CSweepCardShotPanel::doBuy);
}

void CSweepCardShotPanel::onOpen() {
  m_reply.Clear();
  the<UserGoldControl>().getProxy().sendQueryRMBStoreItemRqst(rules::kSweepCardProduct);
  showLoading();
}

void CSweepCardShotPanel::updateUI(const vmsg::CSQueryRMBStoreItemRsp& reply) {
  closeLoading();
  m_reply = reply;
}

void CSweepCardShotPanel::doBuy() {
  if (m_reply.has_productinfo())
    the<UserGoldControl>().startBuy(BuyProductInfo::of(m_reply.productinfo()));
}
