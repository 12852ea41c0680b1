#pragma once
// A price in two widgets of a layout: the picture of coins or of gold, and the amount, which is
// green when the player can pay it and red when not.
//
//   PriceTag m_price{*this, "gold_icon", "gold_txt"};
//   m_price.show(THING_COIN, 500);

#include "Classes/basic/panel/BaseLayout.h"

class PriceTag {
public:
  PriceTag(BaseLayout& owner, const char* icon, const char* amount)
      : m_icon(owner, icon), m_amount(owner, amount) {}

  // Every currency but THING_COIN is gold.
  void show(unsigned currency, unsigned amount);
  void clear();

private:
  Child<eng::ui::Image> m_icon;
  Child<eng::ui::Label> m_amount;
};
