#pragma once
// What the black market and the limited store sell, which no table of the client holds, and what
// coins and stamina cost.

#include <span>
#include <vector>

#include "server/roles/Things.h"

namespace server {

struct Good {
  Thing thing;
  Thing price;  // coins or gold
};

std::span<const Good> allGoods();

// Eight different ones: what a shop's screen holds.
std::vector<Good> drawGoods();

// In gold, for coins or for stamina, when so many purchases of that were made today.
uint32_t priceOfPurchase(uint32_t bought);

}  // namespace server
