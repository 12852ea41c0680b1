#include "Classes/game/vip/VipOffer.h"

#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/VIPLvCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/vip/VipProgress.h"

namespace VipOffer {
namespace {

constexpr size_t kMostThings = 4;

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

}  // namespace VipOffer
