#include "Classes/game/vip/VipProgress.h"

#include "Classes/CfgMaster/VIPLvCfgMaster.h"
#include "Classes/basic/widget/BarPercent.h"
#include "Classes/game/login/UserObj.h"

uint32_t VipProgress::topLevel() {
  const auto& levels = the<VIPLvCfgMaster>().rows();
  return levels.empty() ? 0 : levels.rbegin()->viplv();
}

VipProgress VipProgress::ofPlayer() {
  const UserInfo& user = the<UserObj>().info;
  const auto* const next =
      user.VIPLv < topLevel() ? the<VIPLvCfgMaster>().getVIPLvCfg(user.VIPLv + 1) : nullptr;
  return {.level = user.VIPLv,
          .bought = user.totalGoldByMoney,
          .needed = next ? next->needgold() : 0,
          .isAtTop = !next};
}

int VipProgress::percent() const { return isAtTop ? 100 : barPercent(bought, needed); }

std::string VipProgress::fraction() const {
  return std::to_string(bought) + (isAtTop ? "" : "/" + std::to_string(needed));
}
