#pragma once
// One offer of the black market or of the limited store, as their screens need it.

#include <optional>

#include "Classes/basic/widget/Thing.h"

struct Good {
  unsigned slot = 0;  // by which the server knows it
  Thing thing;
  unsigned currency = vmsg::THING_GOLD;
  unsigned price = 0;
  bool isBought = false;
  std::optional<unsigned> stock = {};  // what is left for everybody, where that is limited

  bool isSoldOut() const { return stock == 0u; }
};
