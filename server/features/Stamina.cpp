// Stamina, and buying some more of it a few times a day.
#include "server/roles/Stamina.h"

#include <algorithm>

#include "Classes/CfgMaster/CostCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/VIPCfgMaster.h"
#include "server/Clock.h"
#include "server/features/Features.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

uint32_t mostPurchases(const Role& role) {
  const auto* const row = the<VIPCfgMaster>().getVIPCfg(vmsg::VIP_BUY_MANUAL);
  const int level = static_cast<int>(role.player().viplv());
  return row && level < row->vipparam_size() ? row->vipparam(level) : 0;
}

uint32_t purchasesToday(const Role& role) {
  return role.stamina_bought_day() == today() ? role.stamina_bought() : 0;
}

uint32_t nextPrice(const Role& role) {
  const auto& prices = the<CCostCfgMaster>();
  const auto last = static_cast<uint32_t>(prices.rows().size());
  const auto* const row = prices.GetCostCfgByCount(std::min(purchasesToday(role) + 1, last));
  if (!row) throw Refusal{Reason::FAILED};
  return row->buymanualcost();
}

vmsg::CSBuyManualInfo purchases(const Role& role) {
  vmsg::CSBuyManualInfo info;
  info.set_buycnt(purchasesToday(role));
  info.set_maxcnt(mostPurchases(role));
  info.set_goldcost(nextPrice(role));
  return info;
}

void queryStamina(Call& call) {
  recoverStamina(call.role());
  auto& answer = *call.reply().mutable_playerrespond()->mutable_querymanual_rsp();
  answer.set_remainmanual(call.role().player().remainmanual());
  answer.set_updateremaintime(call.role().player().updateremaintime());
  *answer.mutable_manualinfo() = purchases(call.role());
}

void queryPurchases(Call& call) {
  *call.reply().mutable_playerrespond()->mutable_querybuymanual_rsp() = purchases(call.role());
}

void buyStamina(Call& call) {
  Role& role = call.role();
  if (purchasesToday(role) >= mostPurchases(role)) throw Refusal{Reason::TOMORROW};
  payGold(call, nextPrice(role));
  role.set_stamina_bought(purchasesToday(role) + 1);
  role.set_stamina_bought_day(today());
  give(call, vmsg::THING_MANUAL, 0, the<CGlobalCfg>().row().manual());
  *call.reply().mutable_playerrespond()->mutable_buymanual_rsp() = purchases(role);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_PLAYER_QUERY_MANUAL, queryStamina},
    {vmsg::CMD_PLAYER_QUERY_BUY_MANUAL, queryPurchases},
    {vmsg::CMD_PLAYER_BUY_MANUAL, buyStamina},
};

}  // namespace

Feature staminaCommands() { return kCommands; }

}  // namespace server
