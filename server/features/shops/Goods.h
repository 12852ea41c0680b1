#pragma once
// What the black market and the limited store sell. No table of the client holds it.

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

}  // namespace server
