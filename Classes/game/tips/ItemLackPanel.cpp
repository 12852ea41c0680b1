/*
 * Offers a product in two steps: promptBuyItem() sends the query while the panel is still closed,
 * and showProductInfo() opens and fills it from the answer. The product is kept for buyItem(), so
 * that must come after an answer.
 */
#include "Classes/game/tips/ItemLackPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/shop/ShopControl.h"

namespace {

constexpr int kOfferText = 2019;
constexpr int kBuyText = 2020;

}  // namespace

void ItemLackPanel::initUI() {
  whenTapped("more_btn", &ItemLackPanel::openShop);
  whenTapped(*m_buy, &ItemLackPanel::buyItem);
}

void ItemLackPanel::promptBuyItem(unsigned productID) {
  // Stays true until showProductInfo() runs; isPaying() thus tells whether this panel has a query
  // under way.
  m_isPaying = true;
  the<UserGoldControl>().getProxy().sendQueryRMBStoreItemRqst(productID);
  showLoading();
}

void ItemLackPanel::showProductInfo(const vmsg::CSRMBStoreProductInfo& product) {
  m_isPaying = false;
  closeLoading();
  m_product = product;
  open();
  const unsigned type = product.elmttype();
  const unsigned id = product.elmtcfgid();
  m_icon->setPicture(ItemUtils::getItemIcon(type, id));
  m_count->setText("x" + std::to_string(product.elmtcnt()));
  m_text->setText(
      CVLib::formatText(TextStr(kOfferText), ItemUtils::getItemDesc(type, id), product.price()));
  m_buy->setTitle(CVLib::formatText(TextStr(kBuyText), product.price()));
}

void ItemLackPanel::buyItem() {
  // Buys from the kept copy, with its element count passed along.
  the<UserGoldControl>().startBuy(
      BuyProductInfo::of(m_product, static_cast<int>(m_product.elmtcnt())));
}

void ItemLackPanel::openShop() {
  RmbShopPanel& shop = the<ShopControl>().getRmbShopPanel();
  shop.open();
  // The tab is chosen after open(), so that the shop ends up on the items.
  shop.switchTab(RmbShopPanel::TAB_ITEM);
}
