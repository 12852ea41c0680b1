// One present for each day on which the player signs in.
#include "Classes/CfgMaster/DailyRegAwardCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

void signIn(Call& call) {
  Role& role = call.role();
  require(!role.daily().signed_in(), Reason::TOMORROW);
  vmsg::CSDailyRegInfo& state = *role.mutable_player()->mutable_dailyreginfo();
  // regcnt holds the days signed in so far, so with 4 stored the present of day 5 is looked up.
  // Once the table is used up there is no such row, and the call is refused.
  const auto& row =
      known(the<CDailyRegAwardCfgMaster>().GetCfg(state.regcnt() + 1), Reason::HAVE_ALREADY);

  give(role, thingsOf(row.awardlst()));
  role.mutable_daily()->set_signed_in(true);
  state.set_regcnt(state.regcnt() + 1);
  state.set_canreg(0);
  *call.reply().mutable_playerrespond()->mutable_dailyreg_rsp() = state;
}

// A full calendar stays so until midnight.
void turnCalendar(Role& role) {
  vmsg::CSDailyRegInfo& state = *role.mutable_player()->mutable_dailyreginfo();
  // Only a full calendar goes back to 0. A player who missed a day keeps his count and goes on
  // with the next present.
  if (state.regcnt() >= static_cast<uint32_t>(the<CDailyRegAwardCfgMaster>().GetMaxDay()))
    state.set_regcnt(0);
}

constexpr Command kCommands[] = {{vmsg::CMD_PLAYER_SIGN_IN, signIn}};

}  // namespace

Feature signInFeature() { return {.commands = kCommands, .newDay = turnCalendar}; }

}  // namespace server
