// The arena; nobody has fought yet.
#include "server/Feature.h"

namespace server {
namespace {

constexpr uint32_t kRivalsScore = 700;
constexpr uint32_t kRivalsScoreForALevel = 30;

void noArena(Call& call) {
  auto& answer = *call.reply().mutable_arenarespond()->mutable_arenaqueryrsp();
  answer.set_score(0);
  answer.set_winnum(0);
  answer.set_losenum(0);
  answer.set_todayfightnum(0);
  answer.set_todaymatchnum(0);
  answer.set_ishavetodayaward(0);
  answer.set_todaybuynum(0);
  answer.set_arenamoney(call.role().arena_coins());
  answer.set_arenamaxbuycnt(0);
  answer.set_isfirstfight(0);
  answer.set_remainfightcd(0);
}

void rankRival(Role& rival) {
  rival.set_arena_score(kRivalsScore + kRivalsScoreForALevel * rival.player().level());
}

constexpr Command kCommands[] = {{vmsg::CMD_ARENA_QUERY, noArena}};

}  // namespace

Feature arenaFeature() { return {.commands = kCommands, .newRival = rankRival}; }

}  // namespace server
