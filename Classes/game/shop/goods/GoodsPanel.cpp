/*
 * Hands each good to the slot of its index and keeps the info panel in step with what the shop now
 * sells.
 */
#include "Classes/game/shop/goods/GoodsPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/game/shop/goods/GoodInfoPanel.h"
#include "Classes/rules/Limits.h"

using namespace eng;

GoodsPanel::GoodsPanel(std::string layoutFile)
    : BasePanel(std::move(layoutFile), {.backgroundImage = true, .moneyBar = true}) {}

void GoodsPanel::initUI() {
  // The order of creation matters: showGood() uses good.slot as the index into m_slots, and item_0
  // must be slot 0.
  for (int i = 0; i < rules::kShopGoods; ++i) {
    m_slots.push_back(make<GoodSlot>(Handler<const Good&>{this, &GoodsPanel::choose}));
    m_slots.back()->initWithLayout(widget<ui::Layout>("item_" + std::to_string(i)));
  }
}

void GoodsPanel::showGood(const Good& good) {
  if (good.slot < m_slots.size()) m_slots[good.slot]->setInfo(good);
  // Outside the range check, so the info panel hears even of a good without a slot.
  infoPanel().follow(good);
}

void GoodsPanel::updatePrices() {
  for (const Ref<GoodSlot>& slot : m_slots) slot->updatePrice();
}

void GoodsPanel::showInfo(const Good& good) {
  infoPanel().open();
  infoPanel().setInfo(good);
}

// With the goods goes the question about them.
void GoodsPanel::renew() {
  query();
  the<CommonDialog>().query();
  infoPanel().close();
}
