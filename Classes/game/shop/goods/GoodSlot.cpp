/*
 * Fills one place in the shop from a good, or empties it. The kept good and the touch switch
 * change together in setInfo() and clear(), which is why the tap handler can dereference the good
 * without asking.
 */
#include "Classes/game/shop/goods/GoodSlot.h"

#include "Classes/basic/widget/ItemUtils.h"

using namespace eng;

namespace {

constexpr float kNameWidth = 196;
constexpr Color kNoneLeft{255, 0, 0};

}  // namespace

void GoodSlot::initUI() {
  whenTapped(*getRootLayout(), [this] { m_onTap(*m_good); });
  m_stock = getRootLayout()->find("stock_layout");
  clear();
}

void GoodSlot::clear() {
  m_good.reset();
  getRootLayout()->setTouchEnabled(false);
  m_cell.clear();
  m_price.clear();
  m_name->setText("");
  m_stamp->setVisible(false);
  if (m_stock) m_stock->setVisible(false);
}

void GoodSlot::setInfo(const Good& good) {
  const std::string name = ItemUtils::getItemName(good.thing.type, good.thing.cfgID);
  // A good without a name in the tables empties the place, so the one shown before does not stay.
  if (name.empty()) return clear();

  m_good = good;
  getRootLayout()->setTouchEnabled(true);
  m_cell.show(good.thing.type, good.thing.cfgID, good.thing.count);
  setFittedText(*m_name, name, kNameWidth);
  updatePrice();
  m_stamp->setVisible(good.isBought || good.isSoldOut());
  // Bought wins over sold out when both hold.
  m_stamp->setPicture(good.isBought ? "other/icon_bought.png" : "other/sell_out_img.png");
  const ui::Widget& cell = *m_cell;
  // Offset from the cell: one of 100 by 100 gives (25, -40).
  m_stamp->setPosition(cell.position() +
                       Point{cell.size().width / 2 - 25, 10 - cell.size().height / 2});
  if (!m_stock || !good.stock) return;

  m_stock->setVisible(true);
  auto& left = widget<ui::Label>("num_txt");
  left.setText(std::to_string(*good.stock));
  left.setColor(good.isSoldOut() ? kNoneLeft : kWhite);
}

void GoodSlot::updatePrice() {
  if (m_good) m_price.show(m_good->currency, m_good->price);
}
