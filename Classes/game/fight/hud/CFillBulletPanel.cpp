#include "Classes/game/fight/hud/CFillBulletPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/fight/hud/Rescue.h"

using namespace eng;

namespace {

constexpr int kItemCountText = 1416;

void placeAfter(const ui::Label& text, Node& next, float gap) {
  const float end = text.position().x + text.size().width * (1 - text.anchor().x);
  next.setPosition(end + gap, next.position().y);
}

}  // namespace

void CFillBulletPanel::initUI() {
  SupplyPanel::initUI();
  whenTapped("cancel_btn", &CFillBulletPanel::doGlobalBackClose);
  whenTapped("fill_btn", [this] { Rescue::refill().buy(*this); });
}

void CFillBulletPanel::onOpen() {
  showPrice();
  the<BagControl>().sendQueryBagInfoRqst();
  showLoading();
}

void CFillBulletPanel::updateUI() {
  closeLoading();
  showPrice();
}

void CFillBulletPanel::showPrice() {
  const Rescue refill = Rescue::refill();
  const bool withItem = refill.itemCount() > 0;
  m_withItem->setVisible(withItem);
  m_buttonWord->setVisible(withItem);
  m_itemCount->setText(CVLib::formatText(TextStr(kItemCountText), refill.itemCount()));

  m_withGold->setVisible(!withItem);
  m_buttonGold->setVisible(!withItem);
  m_price->setText("X" + std::to_string(refill.price()));
  placeAfter(m_price, *m_afterPrice, 13);
  m_buttonPrice->setText(std::to_string(refill.price()));
  placeAfter(m_buttonPrice, *m_buttonIcon, refill.price() > 999 ? 23 : 28);
}
