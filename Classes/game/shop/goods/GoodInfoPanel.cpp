/*
 * Shows one good in detail and leads the player through buying it. ask checks whether the purchase
 * is possible and puts the question about the price; a yes reaches onBuy, which has the subclass
 * send the order. All of this works on the copy in m_good, so follow closes the panel when the
 * offer in that slot has changed.
 */
#include "Classes/game/shop/goods/GoodInfoPanel.h"

#include <tuple>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/tips/TipControl.h"

using namespace eng;

namespace {

enum TextID { TEXT_WEAPON_BAG_FULL = 219, TEXT_BUY_FOR_COINS = 1108 };
constexpr float kNameWidth = 270;

}  // namespace

void GoodInfoPanel::setInfo(const Good& good) {
  m_good = good;
  const Thing& thing = good.thing;
  m_cell.show(thing.type, thing.cfgID, thing.count);
  setFittedText(widget<ui::Label>("name_txt"), ItemUtils::getItemName(thing.type, thing.cfgID),
                kNameWidth);
  widget<ui::Label>("num_txt").setText(intToString(numberOf(good)));
  widget<ui::Label>("desc_txt").setText(ItemUtils::getItemDesc(thing.type, thing.cfgID));
  updatePrice();
}

void GoodInfoPanel::follow(const Good& good) {
  const auto offerOf = [](const Good& each) {
    return std::tuple(each.thing.type, each.thing.cfgID, each.thing.count, each.currency,
                      each.price, each.isBought);
  };
  // Stock is not compared: a drop from 8 to 7 leaves the panel open, while a new price closes it.
  if (isOpen() && good.slot == m_good.slot && offerOf(good) != offerOf(m_good)) close();
}

void GoodInfoPanel::ask() {
  if (m_good.isBought || m_good.isSoldOut()) return close();
  if (m_good.thing.type == vmsg::THING_WEAPON && the<CFireArmsObj>().isWeaponBagFull())
    return the<CommonDialog>().show(TextStr(TEXT_WEAPON_BAG_FULL));

  const Handler<> buy{this, &GoodInfoPanel::onBuy};
  // Any currency but coins is put to the player as a price in gold.
  if (m_good.currency != vmsg::THING_COIN) {
    the<TipControl>().GoldCostTip(m_good.price, buy);
  } else if (the<TipControl>().CoinCostTip(m_good.price)) {
    // Coins take two steps: CoinCostTip must agree to the price before the question is asked.
    the<CommonDialog>().askForPrice(CVLib::formatText(TextStr(TEXT_BUY_FOR_COINS), m_good.price),
                                    buy);
  }
}

void GoodInfoPanel::onBuy() {
  // The slot is sent before the panel closes; the loading screen comes last and stays until the
  // shop's updateUI takes it down.
  order(m_good.slot);
  close();
  showLoading();
}

// Its question must not outlive the good that it is about.
void GoodInfoPanel::onClose() { the<CommonDialog>().close(); }
