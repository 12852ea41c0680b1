/*
 * Shows the medicine with its two prices and sends the order to the server. Which item it is comes
 * from the constants table, and labels and purchase both ask priceOf(), so the price shown is the
 * price checked. The panel stays open after a tap until doBuyMedicalDone() or a cancel.
 */
#include "Classes/game/fight/hud/CBuyMedicalPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/basic/widget/IconFrameCell.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/rules/Prices.h"

using namespace eng;

namespace {

uint32_t medicine() { return ConstHelper(CONST_MEDICINE_ITEM); }

uint32_t priceOf(uint32_t count) {
  const auto* const item = the<CItemCfgMaster>().GetItemCfgByID(medicine());
  // An item without a row costs 0.
  return item ? static_cast<uint32_t>(rules::buyPrice(*item, count)) : 0;
}

}  // namespace

void CBuyMedicalPanel::initUI() {
  SupplyPanel::initUI();
  whenTapped("buy_one_btn", [this] { buy(1); });
  whenTapped("buy_ten_btn", [this] { buy(10); });

  const Ref<IconFrameCell> icon = make<IconFrameCell>();
  icon->setInfo(vmsg::THING_ITEM, medicine(), 0);
  widget<ui::Widget>("icon_img").add(icon);
  widget<ui::Label>("desc_txt").setText(ItemUtils::getItemDesc(vmsg::THING_ITEM, medicine()));
  widget<ui::Label>("buy_one_cost_txt").setText(std::to_string(priceOf(1)));
  // Priced by the rule for ten, which need not be ten times the price of one.
  widget<ui::Label>("buy_ten_cost_txt").setText(std::to_string(priceOf(10)));
}

void CBuyMedicalPanel::buy(uint32_t count) {
  // If the coins do not pass this check, nothing is sent and no loading sign appears.
  if (!the<TipControl>().CoinCostTip(priceOf(count))) return;
  the<BagControl>().sendBuyItemRqst(vmsg::THING_ITEM, medicine(), count);
  showLoading();
}
