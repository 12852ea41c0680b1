/*
 * Shows an item with its prices for one and for ten, and sends the purchase. setCfgID() fills the
 * panel and keeps the item and its type; a tap then runs offer(), which deals with the cost, and
 * buy(), which sends the request. Both buttons share this path and differ only in the count from
 * kOffers.
 */
#include "Classes/game/bag/CBuyItemPanel.h"

#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/rules/Prices.h"

using namespace eng;

namespace {

constexpr struct {
  uint32_t count;
  const char* button;
  const char* cost;
  const char* currency;
} kOffers[] = {{1, "buy_one_btn", "buy_one_cost_txt", "coin_icon"},
               {10, "buy_ten_btn", "buy_ten_cost_txt", "coin_icon_0"}};

constexpr int kTextSpendOn = 2021;

// For a text that is still to be filled.
std::string withPercentsDoubled(const std::string& name) {
  // The name becomes part of a format text, where a single percent sign would start a placeholder:
  // "5% tonic" turns into "5%% tonic".
  std::string doubled;
  for (const char letter : name) doubled.append(letter == '%' ? 2 : 1, letter);
  return doubled;
}

}  // namespace

void CBuyItemPanel::initUI() {
  widget<ui::Image>("icon_img").add(m_icon);
  // Holding the row by reference is fine, as kOffers lives as long as the program.
  for (const auto& each : kOffers) whenTapped(each.button, [this, &each] { offer(each.count); });
}

void CBuyItemPanel::setCfgID(uint32_t item, uint32_t thingType) {
  m_item = item;
  m_thingType = thingType;
  m_icon->setInfo(vmsg::THING_ITEM, item, 0);
  const vo::ItemCfg* const found = the<CItemCfgMaster>().GetItemCfgByID(item);
  // An unknown item shows the values of an empty row; offer() then refuses to sell it.
  const vo::ItemCfg& row = found ? *found : vo::ItemCfg::default_instance();
  widget<ui::Label>("desc_txt").setText(row.itemdesc());

  for (const auto& each : kOffers) {
    widget<ui::Label>(each.cost).setText(std::to_string(rules::buyPrice(row, each.count)));
    widget<ui::Image>(each.currency)
        .setPicture(ItemUtils::getCurrencyIcon(rules::buyCurrency(row)));
  }
}

void CBuyItemPanel::offer(uint32_t count) {
  const vo::ItemCfg* const row = the<CItemCfgMaster>().GetItemCfgByID(m_item);
  if (!row) return;
  // The tips take an unsigned price, so a larger one is capped at UINT_MAX instead of wrapping
  // round to a small sum.
  const auto price =
      static_cast<unsigned>(std::min<uint64_t>(rules::buyPrice(*row, count), UINT_MAX));
  TipControl& tips = the<TipControl>();
  // Gold is spent only after the tip calls back, while the coin tip answers at once whether to go
  // on.
  if (rules::buyCurrency(*row) == vmsg::THING_GOLD) {
    tips.GoldCostTip(price, {this, [this, count] { buy(count); }},
                     TextStr(kTextSpendOn) + withPercentsDoubled(row->itemname()), count);
  } else if (tips.CoinCostTip(price)) {
    buy(count);
  }
}

void CBuyItemPanel::buy(uint32_t count) {
  the<BagControl>().sendBuyItemRqst(m_thingType, m_item, count);
  showLoading();
}
