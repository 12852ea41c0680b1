/*
 * Adapts the detail panel to the limited store: its number is labelled as stock, not as what the
 * player has, and its orders go to that store.
 */
#include "Classes/game/shop/goods/CRestrictShopItemInfoPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/shop/ShopControl.h"

namespace {

constexpr int kInStockNoun = 2036;

}  // namespace

void CRestrictShopItemInfoPanel::initUI() {
  GoodInfoPanel::initUI();
  widget<eng::ui::Label>("num_label").setText(NounStr(kInStockNoun));
}

void CRestrictShopItemInfoPanel::order(unsigned slot) {
  the<ShopControl>().getProxy().sendRestrictShopBuyRqst(slot);
}
