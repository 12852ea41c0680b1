/*
 * Shows a rescue offer in one of two forms, by item or by gold, as the bag decides. onOpen draws
 * it from what is known, asks for the bag and shows the wait; updateUI ends the wait and draws
 * again. The offer is made anew for each drawing and each purchase, so count and price are read at
 * that moment.
 */
#include "Classes/game/fight/hud/RescuePanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bag/BagControl.h"

using namespace eng;

namespace {

void placeAfter(const ui::Label& text, Node& next, float gap) {
  // The text's right edge: at x 100 with width 60 and anchor 0.5 it is 100 + 30 = 130.
  const float end = text.position().x + text.size().width * (1 - text.anchor().x);
  next.setPosition(end + gap, next.position().y);
}

}  // namespace

void RescuePanel::initUI() {
  SupplyPanel::initUI();
  whenTapped("cancel_btn", &RescuePanel::doGlobalBackClose);
  whenTapped(m_offer.acceptButton, [this] { m_offer.rescue().buy(*this); });
}

void RescuePanel::onOpen() {
  showPrice();
  the<BagControl>().sendQueryBagInfoRqst();
  showLoading();
}

void RescuePanel::updateUI() {
  closeLoading();
  showPrice();
}

void RescuePanel::showPrice() {
  const Rescue rescue = m_offer.rescue();
  const bool withItem = rescue.itemCount() > 0;
  m_withItem->setVisible(withItem);
  m_buttonWord->setVisible(withItem);
  m_itemCount->setText(CVLib::formatText(TextStr(m_offer.itemCountText), rescue.itemCount()));

  m_withGold->setVisible(!withItem);
  m_buttonGold->setVisible(!withItem);
  m_price->setText("X" + std::to_string(rescue.price()));
  // Must follow setText, because the width of the new price decides the place.
  placeAfter(m_price, *m_afterPrice, 13);
  m_buttonPrice->setText(std::to_string(rescue.price()));
  // From four digits on, the icon stands closer to the price.
  placeAfter(m_buttonPrice, *m_buttonIcon, rescue.price() > 999 ? 23 : 28);
}
