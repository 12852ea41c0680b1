// Stamina, and buying some more of it a few times a day.
#include "server/roles/Stamina.h"

#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "server/Feature.h"
#include "server/features/shops/Goods.h"
#include "server/roles/Awards.h"
#include "server/roles/Profile.h"
#include "server/roles/Progress.h"

namespace server {
namespace {

// Nothing is stored for this: the count is that of the daily target, the limit comes from the VIP
// level, and the price follows from the count. Each call shows the state of that moment.
vmsg::CSBuyManualInfo purchases(const Role& role) {
  const uint32_t bought = countedToday(role, vmsg::DAILY_TARGET_BUY_MANUAL);
  vmsg::CSBuyManualInfo info;
  info.set_buycnt(bought);
  info.set_maxcnt(privilege(role, vmsg::VIP_BUY_MANUAL));
  info.set_goldcost(priceOfPurchase(bought));
  return info;
}

void showStamina(const Role& role, Message& news) {
  auto& state = *news.mutable_playerrespond()->mutable_manual_notify();
  state.set_remainmanual(role.player().remainmanual());
  state.set_updateremaintime(secondsToNextStamina(role));
}

void queryStamina(Call& call) {
  const Role& role = call.role();
  auto& answer = *call.reply().mutable_playerrespond()->mutable_querymanual_rsp();
  answer.set_remainmanual(role.player().remainmanual());
  answer.set_updateremaintime(secondsToNextStamina(role));
  *answer.mutable_manualinfo() = purchases(role);
  // Names the push that kPushes ties to showStamina.
  call.carries(vmsg::CMD_PLAYER_MANUAL_NOTIFY);
}

void queryPurchases(Call& call) {
  *call.reply().mutable_playerrespond()->mutable_querybuymanual_rsp() = purchases(call.role());
}

void buyStamina(Call& call) {
  Role& role = call.role();
  // Taken before the purchase is counted, so limit and price are those of this purchase. After 2
  // purchases with a limit of 3 one more goes through, and then no other until the count starts
  // again.
  const vmsg::CSBuyManualInfo offer = purchases(role);
  require(offer.buycnt() < offer.maxcnt(), Reason::TOMORROW);
  take(role, gold(offer.goldcost()));
  give(role, stamina(the<CGlobalCfg>().row().manual()));
  // This count is what purchases() reads, so without it neither limit nor price would move. It
  // comes before the reply, which therefore shows the price of the next purchase.
  count(role, vmsg::DAILY_TARGET_BUY_MANUAL);
  *call.reply().mutable_playerrespond()->mutable_buymanual_rsp() = purchases(role);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_PLAYER_QUERY_MANUAL, queryStamina},
    {vmsg::CMD_PLAYER_QUERY_BUY_MANUAL, queryPurchases},
    {vmsg::CMD_PLAYER_BUY_MANUAL, buyStamina},
};

constexpr Push kPushes[] = {{vmsg::CMD_PLAYER_MANUAL_NOTIFY, showStamina}};

}  // namespace

Feature staminaFeature() {
  return {.commands = kCommands, .pushes = kPushes, .catchUp = recoverStamina};
}

}  // namespace server
