// One present for each day on which the player signs in.
#include "Classes/CfgMaster/DailyRegAwardCfgMaster.h"
#include "server/Clock.h"
#include "server/features/Features.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

void signIn(Call& call) {
  Role& role = call.role();
  if (role.sign_in_day() == today()) throw Refusal{Reason::TOMORROW};

  vmsg::CSDailyRegInfo& state = *role.mutable_player()->mutable_dailyreginfo();
  const auto* const row = the<CDailyRegAwardCfgMaster>().GetCfg(state.regcnt() + 1);
  if (!row) throw Refusal{Reason::HAVE_ALREADY};
  for (const auto& thing : row->awardlst()) {
    give(call, thing.elementtype(), thing.elementid(), thing.elementcnt());
  }
  state.set_regcnt(state.regcnt() + 1);
  state.set_canreg(0);
  role.set_sign_in_day(today());
  *call.reply().mutable_playerrespond()->mutable_dailyreg_rsp() = state;
}

constexpr Command kCommands[] = {{vmsg::CMD_PLAYER_SIGN_IN, signIn}};

}  // namespace

Feature signInCommands() { return kCommands; }

}  // namespace server
