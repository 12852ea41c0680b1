#pragma once
// The pieces of a line that speaks of a VIP level: words, then "VIP 3" in the digits of levels,
// then more words. Each hangs on its left end, and the next one goes on behind it.

#include "Classes/basic/widget/ImageNumber.h"

namespace VipLine {

eng::Ref<ImageNumber> addLevelNumber(eng::Node& parent);
void showLevel(ImageNumber& number, unsigned level);
// Where the line goes on behind that piece.
eng::Point behind(const eng::Node& left);

}  // namespace VipLine
