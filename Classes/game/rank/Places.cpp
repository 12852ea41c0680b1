/*
 * Turns places counted from 0 into what players see, as a medal, a number or a noun.
 */
#include "Classes/game/rank/Places.h"

#include "Classes/basic/table/Text.h"

namespace {

constexpr const char* kMedals[] = {"share/icon_first.png", "share/icon_second.png",
                                   "share/icon_third.png"};
constexpr int kNotRankedNoun = 2007;

}  // namespace

bool showPlace(eng::ui::Image& medal, eng::ui::Label& number, size_t place) {
  const bool hasMedal = place < std::size(kMedals);
  if (hasMedal) medal.setPicture(kMedals[place]);
  medal.setVisible(hasMedal);
  number.setVisible(!hasMedal);
  // Set even under a medal, where the label is hidden. Place 0 is written as 1.
  number.setText(std::to_string(place + 1));
  return hasMedal;
}

std::string placeText(int64_t place) {
  // -1 gives the noun, 0 gives "1".
  return place < 0 ? NounStr(kNotRankedNoun) : std::to_string(place + 1);
}
