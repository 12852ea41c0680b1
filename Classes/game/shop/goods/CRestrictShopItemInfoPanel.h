#pragma once
// A good of the limited store in detail, with how many of it are left.

#include "Classes/game/shop/goods/GoodInfoPanel.h"

class CRestrictShopItemInfoPanel : public GoodInfoPanel {
private:
  void initUI() override;
  unsigned numberOf(const Good& good) const override { return good.stock.value_or(0); }
  void order(unsigned slot) override;
};
