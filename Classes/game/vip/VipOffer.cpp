#include "Classes/game/vip/VipOffer.h"

#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/VIPLvCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/vip/VipProgress.h"

using namespace eng;

namespace VipOffer {
namespace {

constexpr unsigned kVipDigits = 25;
constexpr size_t kMostThings = 4;
constexpr float kGap = 8;

enum TextID { TEXT_PACKAGE_OF_LEVEL = 802, TEXT_FIRST_PACKAGE = 1805 };

unsigned level() { return the<UserObj>().info.VIPLv; }

}  // namespace

bool isAtTop() { return VipProgress::ofPlayer().isAtTop; }

std::string packageTitle() {
  if (level() == 0) return TextStr(TEXT_FIRST_PACKAGE);
  return CVLib::formatText(TextStr(TEXT_PACKAGE_OF_LEVEL), level() + 1);
}

Things packageThings(bool isFirstCharge) {
  if (isFirstCharge)
    return thingsOfPackage(the<CGlobalCfg>().row().firstchargegiftpkg(), kMostThings);
  const auto* const next = the<VIPLvCfgMaster>().getVIPLvCfg(level() + 1);
  return thingsOfPackage(next ? next->packageid() : 0, kMostThings);
}

bool hasNeverCharged() { return level() == 0 && the<UserObj>().info.totalGoldByMoney == 0; }

Ref<ImageNumber> addLevelNumber(Node& parent) {
  const Ref<ImageNumber> number = make<ImageNumber>(kVipDigits);
  number->setAnchor({0, 0.5f});
  parent.add(number);
  return number;
}

void showLevel(ImageNumber& number, unsigned level) {
  number.setNum(std::to_string(level), 0, "vip", 0);
}

Point behind(const Node& left) { return left.position() + Point{left.size().width + kGap, 0}; }

}  // namespace VipOffer
