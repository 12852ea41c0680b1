#pragma once
// What the next VIP level brings, as the panels that advertise it show it.

#include <string>

#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/basic/widget/Thing.h"

namespace VipOffer {

// The player has the highest level: there is nothing to offer.
bool isAtTop();
std::string packageTitle();
// At most four things of the next level's package, or of the gift for the first top-up.
Things packageThings(bool isFirstCharge);
bool hasNeverCharged();

// "VIP 3" in the digits of levels. It hangs on its left end.
eng::Ref<ImageNumber> addLevelNumber(eng::Node& parent);
void showLevel(ImageNumber& number, unsigned level);
// Where a line goes on behind a piece that hangs on its left end.
eng::Point behind(const eng::Node& left);

}  // namespace VipOffer
