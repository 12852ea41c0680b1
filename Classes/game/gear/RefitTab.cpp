/*
 * Shows the gear one quality step higher beside the price of that step. A tap on the button then
 * checks loading, best colour, price and materials, and coins, in that order, before the
 * subclass's send() runs. show() stores the gear in m_gear, and a later tap works on that.
 */
#include "Classes/game/gear/RefitTab.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/tips/TipControl.h"

void RefitTab::initUI() {
  UpgradeTab::initUI();
  whenTapped(*m_button, &RefitTab::doMix);
}

void RefitTab::show(const rules::Gear& gear) {
  m_gear = gear;
  const std::optional<rules::Price> price = rules::refitPrice(gear);
  if (!price) return showNoUpgrade();

  rules::Gear next = gear;
  ++next.quality;
  showUpgrade(next, *price);
}

// Said once: a dialog that closes shows the tab again.
void RefitTab::onChosen() {
  if (rules::isInBestColor(m_gear)) refuse(m_gear, TextStr(m_bestColorText));
}

void RefitTab::doMix() {
  if (BasePanel::getIsInLoading()) return;
  if (rules::isInBestColor(m_gear)) return refuse(m_gear, TextStr(m_bestColorText));
  const std::optional<rules::Price> price = rules::refitPrice(m_gear);
  // A missing price is refused with the same text as missing materials.
  if (!price || !GearStock::hasItems(*price))
    return refuse(m_gear, TextStr(kTooLittleMaterialText));
  if (!the<TipControl>().CoinCostTip(price->coins)) return;
  BasePanel::showLoading();
  send();
}
