#pragma once
// The pieces of a line that speaks of a VIP level: words, then "VIP 3" in the digits of levels,
// then more words. The next one stands behind the one before.

#include "Classes/basic/widget/ImageNumber.h"

namespace VipLine {

eng::Ref<ImageNumber> addLevelNumber(eng::Node& parent);
void showLevel(ImageNumber& number, unsigned level);
// So far to the right of that piece's end.
eng::Point behind(const eng::Node& left, float gap = 8);

}  // namespace VipLine
