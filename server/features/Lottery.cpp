// The lottery; every player is about to draw first.
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "server/Feature.h"

namespace server {
namespace {

void noLottery(Call& call) {
  const auto& row = the<CGlobalCfg>().row();
  auto& answer = *call.reply().mutable_playerrespond()->mutable_queryweaponlot_rsp();
  answer.set_normallotremaintime(row.weaponlotnormaltime());
  answer.set_advancelotremaintime(row.weaponlotadvancetime());
  answer.set_remaingoldcardcnt(10);
  answer.set_remainvipawardcnttoday(0);
  answer.set_remainvipawardcnttotal(0);
}

constexpr Command kCommands[] = {{vmsg::CMD_PLAYER_QUERY_LOTTERY, noLottery}};

}  // namespace

Feature lotteryFeature() { return {.commands = kCommands}; }

}  // namespace server
