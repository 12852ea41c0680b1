/*
 * Offers a single product for sale. Each opening asks the server for the product and shows a
 * loading state; updateUI stores the reply and ends that state, and doBuy builds the order from
 * the stored reply.
 */
#include "Classes/basic/tips/CSweepCardShotPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/pay/UserGoldControl.h"

namespace {

constexpr unsigned kSweepCards = 11;  // the product

}  // namespace

void CSweepCardShotPanel::initUI() {
  widget<eng::ui::Button>("challenge_btn").setPictures("icon/entry/ie00028up.png");
  widget<eng::ui::Button>("charge_btn").setPictures("icon/entry/ie00009up.png");
  whenTapped("challenge_btn", &CSweepCardShotPanel::close);
  whenTapped("buy_btn", &CSweepCardShotPanel::doBuy);
}

void CSweepCardShotPanel::onOpen() {
  // Drops the reply of an earlier opening, so that buying works only with fresh product data.
  m_reply.Clear();
  the<UserGoldControl>().getProxy().sendQueryRMBStoreItemRqst(kSweepCards);
  showLoading();
}

void CSweepCardShotPanel::updateUI(const vmsg::CSQueryRMBStoreItemRsp& reply) {
  closeLoading();
  m_reply = reply;
}

void CSweepCardShotPanel::doBuy() {
  // Until a reply with a product is there, a tap does nothing.
  if (!m_reply.has_productinfo()) return;
  const vmsg::CSRMBStoreProductInfo& product = m_reply.productinfo();
  // A price of 6 becomes 600.
  const int price = static_cast<int>(product.price()) * 100;
  the<UserGoldControl>().startBuy(
      {.productID = product.channelproductid(),
       .count = 1,
       .realPayMoney = price,
       .singlePrice = price,
       .name = ItemUtils::getItemName(product.elmttype(), product.elmtcfgid())});
}
