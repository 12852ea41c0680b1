/*
 * Offers the month card while its module is open and no card runs. Opening the panel shows the
 * card's gold and asks for the product behind a loading screen; the answer is kept, and a tap on
 * the button hands it on for payment.
 */
#include "Classes/game/shop/BuyMonthCardPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ModuleID.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/rules/Limits.h"

namespace {

constexpr int kDailyGoldText = 2007;

}  // namespace

bool BuyMonthCardPanel::hasMonthCard() {
  // A card whose end time equals the present time already counts as run out.
  return the<UserObj>().info.monthCardInfo.endtime() > the<Global>().getSvrTimeRelative();
}

bool BuyMonthCardPanel::isMeetAutoOpen() {
  return the<CityControl>().isModuleOpen(vmsg::MODULE_MONTH_CARD) && !hasMonthCard();
}

void BuyMonthCardPanel::onOpen() {
  widget<eng::ui::Label>("desc_txt")
      .setText(
          CVLib::formatText(TextStr(kDailyGoldText), the<UserObj>().info.monthCardInfo.gold()));
  the<UserGoldControl>().getProxy().sendQueryRMBStoreItemRqst(rules::kMonthCardProduct);
  showLoading();
}

void BuyMonthCardPanel::updateProductInfo(const vmsg::CSRMBStoreProductInfo& product) {
  closeLoading();
  m_product = product;
}

void BuyMonthCardPanel::buy() {
  // Without a product from updateProductInfo there is nothing to buy, and the tap does nothing.
  if (m_product) the<UserGoldControl>().startBuy(BuyProductInfo::of(*m_product));
}
