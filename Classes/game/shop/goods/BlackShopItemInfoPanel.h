#pragma once
// A good of the black market in detail, with how many of it the player has.

#include "Classes/game/shop/goods/GoodInfoPanel.h"

class BlackShopItemInfoPanel : public GoodInfoPanel {
private:
  unsigned numberOf(const Good& good) const override;
  void order(unsigned slot) override;
};
