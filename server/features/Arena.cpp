// The arena; nobody has fought yet.
#include "server/features/Features.h"

namespace server {
namespace {

void noArena(Call& call) {
  auto& answer = *call.reply().mutable_arenarespond()->mutable_arenaqueryrsp();
  answer.set_score(0);
  answer.set_winnum(0);
  answer.set_losenum(0);
  answer.set_todayfightnum(0);
  answer.set_todaymatchnum(0);
  answer.set_ishavetodayaward(0);
  answer.set_todaybuynum(0);
  answer.set_arenamoney(0);
  answer.set_arenamaxbuycnt(0);
  answer.set_isfirstfight(0);
  answer.set_remainfightcd(0);
}

constexpr Command kCommands[] = {{vmsg::CMD_ARENA_QUERY, noArena}};

}  // namespace

Feature arenaCommands() { return kCommands; }

}  // namespace server
