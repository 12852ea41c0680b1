#pragma once
// What the next VIP level brings, as the panels that advertise it show it.

#include <string>

#include "Classes/basic/widget/Thing.h"

namespace VipOffer {

// The player has the highest level: there is nothing to offer.
bool isAtTop();
std::string packageTitle();
// At most four things of the next level's package, or of the gift for the first top-up.
Things packageThings(bool isFirstCharge);
bool hasNeverCharged();

}  // namespace VipOffer
