/*
 * Shows the first top-up gift, leads to the charge store and decides whether the offer holds. One
 * condition serves both the automatic opening and the mark on the city's entry, which is brought
 * up to date when the panel closes.
 */
#include "Classes/game/shop/FirstChargePanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ModuleID.pb.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/shop/BuyMonthCardPanel.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/vip/VipOffer.h"

namespace {

constexpr unsigned kOfferTag = 1;

}  // namespace

void FirstChargePanel::initUI() {
  whenTapped("get_btn", [] { the<ShopControl>().getRmbShopPanel().open(); });
  m_gift.show(VipOffer::packageThings(/*isFirstCharge=*/true));
}

bool FirstChargePanel::isMeetAutoOpen() {
  // A running month card ends the offer even while totalGoldByMoney is still 0.
  return the<CityControl>().isModuleOpen(vmsg::MODULE_FIRST_CHARGE) &&
         !BuyMonthCardPanel::hasMonthCard() && the<UserObj>().info.totalGoldByMoney == 0;
}

void FirstChargePanel::updateEntry() {
  the<CityControl>().updateEntry();
  // The condition is worked out afresh and passed on when it is false, too.
  the<NotificationControl>().pushNotification(ENTRY_FIRST_CHARGE, kOfferTag, isMeetAutoOpen());
}
