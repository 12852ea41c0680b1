/*
 * One button either claims the first-charge gift or leads to the store. The caption is chosen at
 * each update, but get asks hasCharged again at the tap and acts on the answer of that moment.
 */
#include "Classes/game/act/pages/CActChargeLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/act/CActControl.h"
#include "Classes/game/act/CActPanel.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/vip/VipOffer.h"

namespace {

bool hasCharged() { return the<UserObj>().info.totalGoldByMoney != 0; }

const char* captionOf(bool isClaimed) {
  // Comes first, since a player who has both charged and claimed would otherwise get the claim
  // caption.
  if (isClaimed) return "act_ui/claimed_btn_label.png";
  return hasCharged() ? "act_ui/claim_btn_label.png" : "act_ui/charge_btn_label.png";
}

}  // namespace

void CActChargeLayout::initUI() {
  whenTapped(*m_button, &CActChargeLayout::get);
  m_gift.show(VipOffer::packageThings(/*isFirstCharge=*/true));
}

void CActChargeLayout::updateInfo(const Act& act) {
  const bool isClaimed = act.status() != 0;
  widget<eng::ui::Image>("label_img").setPicture(captionOf(isClaimed));
  m_button->setTouchEnabled(!isClaimed);
}

void CActChargeLayout::get() {
  if (hasCharged()) {
    the<CActControl>().getProxy().sendClaimFirstChargePkgRqst();
    return BasePanel::showLoading();
  }
  // The next opening of the activities queries again, which renews the caption after a purchase.
  the<CActControl>().getActPanel().close();
  the<ShopControl>().getRmbShopPanel().open();
}
