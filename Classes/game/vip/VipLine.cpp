#include "Classes/game/vip/VipLine.h"

using namespace eng;

namespace VipLine {
namespace {

constexpr unsigned kVipDigits = 25;

}  // namespace

Ref<ImageNumber> addLevelNumber(Node& parent) {
  const Ref<ImageNumber> number = make<ImageNumber>(kVipDigits);
  number->setAnchor({0, 0});
  parent.add(number);
  return number;
}

void showLevel(ImageNumber& number, unsigned level) {
  number.setNum(std::to_string(level), 0, "vip", 0);
}

Point behind(const Node& left, float gap) {
  return left.position() + Point{left.size().width * (1 - left.anchor().x) + gap, 0};
}

}  // namespace VipLine
