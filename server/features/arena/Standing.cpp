/*
 * Books what a finished arena fight does to both roles, and fills the messages that tell of it.
 * bookFight pays the attacker, moves his score and counts the win or loss; with a defender it also
 * adds a record on each side and sends the defender the news. What lasts is kept in the Role: the
 * score, the counters and a list of records from oldest to newest. Score changes go through
 * addScore, so the records tell what was really gained or lost.
 */
#include "server/features/arena/Standing.h"

#include <algorithm>

#include "Classes/CfgMaster/ArenaBuyNumCfgMaster.h"
#include "Classes/CfgMaster/ArenaFightAwardCfgMaster.h"
#include "Classes/CfgMaster/ArenaLvCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "server/roles/Awards.h"

namespace server::arena {
namespace {

constexpr int64_t kHighestScore = 9999;
constexpr int kMostRecords = 100;
constexpr int kMostShownRecords = 20;

// Answers how much it has really changed.
int32_t addScore(Role& role, int64_t change) {
  const int64_t before = role.arena_score();
  // From 9990 a change of 25 gives 9999 and the answer 9; from 3 a change of -10 gives 0 and the
  // answer -3.
  const int64_t after = std::clamp<int64_t>(before + change, 0, kHighestScore);
  // Setting the score, even to the value it had, is what makes hasFought true.
  role.set_arena_score(static_cast<uint32_t>(after));
  return static_cast<int32_t>(after - before);
}

int32_t punishDefender(Role& defender) {
  const vo::GlobalCfg& global = the<CGlobalCfg>().row();
  const uint32_t lost = defender.daily().arena_defences_lost();
  // Once the counter in Daily is at the limit, further defeats cost nothing. A defeat counts
  // towards it even when the score is 0 already.
  if (lost >= global.arenaoppmaxlosecnt()) return 0;
  defender.mutable_daily()->set_arena_defences_lost(lost + 1);
  // Widened before the minus, since an unsigned amount would wrap around.
  return addScore(defender, -int64_t{global.arenaopplosescore()});
}

int32_t countOf(const Things& things, uint32_t kind) {
  uint64_t sum = 0;
  for (const Thing& thing : things) sum += thing.kind == kind ? thing.count : 0;
  return static_cast<int32_t>(sum);
}

void keepNewestRecords(Role& role, int most) {
  auto& records = *role.mutable_arena_records();
  // The oldest stand first, as addRecord appends: of 23 records with 20 to keep, the first 3 go.
  if (records.size() > most) records.DeleteSubrange(0, records.size() - most);
}

// Without changes so far.
vmsg::CSArenaOneRecord& addRecord(Role& role, const Role& other, bool isAttacker, Outcome outcome) {
  auto& records = *role.mutable_arena_records();
  // A fight-back names its record by the time, so no two have the same.
  const int64_t earliest = records.empty() ? 0 : int64_t{records.rbegin()->time()} + 1;
  // Leaves room for the one added next, so that no more than 100 are stored.
  keepNewestRecords(role, kMostRecords - 1);
  vmsg::CSArenaOneRecord& record = *records.Add();
  record.set_time(static_cast<uint32_t>(std::max(now(), earliest)));
  record.set_opponentuin(other.player().uin());
  record.set_opponentname(other.player().nick());
  record.set_ismechallenger(isAttacker);
  // For the defender isAttacker is false, so this is true just when the attacker has not won.
  record.set_ismewin(isAttacker == outcome.hasAttackerWon);
  record.set_isfightback(outcome.isFightBack);
  record.set_scorechange(0);
  record.set_coinchange(0);
  return record;
}

void bookDefence(Turn& turn, Role& defender, const Role& attacker, Outcome outcome) {
  vmsg::CSArenaOneRecord& defence = addRecord(defender, attacker, false, outcome);
  // A defence that holds leaves the score alone, and its record keeps the change of 0.
  if (outcome.hasAttackerWon) defence.set_scorechange(punishDefender(defender));
  // Set anew by each fight: an attack on a defender who has a session clears the mark that an
  // earlier one left.
  defender.set_arena_missed_attack(!turn.sessionOf(defender.player().uin()));
  const uint64_t uin = defender.player().uin();
  showRecords(defender, turn.noticeTo(uin, vmsg::CMD_ARENA_RECORD_NOTIFY));
  showState(defender, turn.noticeTo(uin, vmsg::CMD_ARENA_QUERY));
}

}  // namespace

uint32_t levelOf(const Role& role) {
  return known(the<CArenaLvCfgMaster>().GetCfgByScore(static_cast<int>(role.arena_score())))
      .level();
}

uint32_t coolDownOf(const Role& role) { return secondsUntil(role.arena_cool_down_end()); }

void showState(const Role& role, Message& message) {
  vmsg::CSArenaQueryRsp& state = *message.mutable_arenarespond()->mutable_arenaqueryrsp();
  state.set_score(role.arena_score());
  state.set_winnum(role.arena_wins());
  state.set_losenum(role.arena_losses());
  state.set_todayfightnum(role.daily().arena_fights());
  state.set_todaymatchnum(role.daily().arena_searches());
  state.set_ishavetodayaward(!role.daily().arena_award_claimed());
  state.set_todaybuynum(role.daily().arena_fights_bought());
  state.set_arenamoney(role.arena_coins());
  state.set_arenamaxbuycnt(static_cast<uint32_t>(the<CArenaBuyNumCfgMaster>().rows().size()));
  // Until that fight has ended: the client asks again while its scene loads.
  state.set_isfirstfight(!hasFought(role));
  state.set_remainfightcd(coolDownOf(role));
}

// Cuts the stored list itself, not just what is sent, so the older records are gone afterwards.
void shortenRecords(Role& role) { keepNewestRecords(role, kMostShownRecords); }

void showRecords(const Role& role, Message& message) {
  *message.mutable_arenarespond()->mutable_recordrsp()->mutable_recordlst() = role.arena_records();
}

vmsg::CSArenaEndFightRsp bookFight(Turn& turn, Role& attacker, Role* defender, Outcome outcome) {
  const vo::GlobalCfg& global = the<CGlobalCfg>().row();
  const bool isWon = outcome.hasAttackerWon;
  // Looked up before the score moves, so the prize is that of the level he fought at.
  const auto& awards = known(the<CArenaFightAwardCfgMaster>().GetAwardCfg(levelOf(attacker)));
  const Things prize = prizeOf(isWon ? awards.winelmtlst() : awards.loseelmtlst());
  earn(attacker, prize);
  vmsg::CSArenaEndFightRsp gains;
  gains.set_coinchange(countOf(prize, vmsg::THING_COIN));
  gains.set_arenamoneychange(countOf(prize, vmsg::THING_ARENA_COIN));

  const int32_t scoreChange = addScore(
      attacker, isWon ? int64_t{global.arenawinscore()} : -int64_t{global.arenalosescore()});
  if (isWon)
    attacker.set_arena_wins(attacker.arena_wins() + 1);
  else
    attacker.set_arena_losses(attacker.arena_losses() + 1);
  // Without a defender the prize, score and counts stand; only the records and the news are left
  // out.
  if (!defender) return gains;

  vmsg::CSArenaOneRecord& attack = addRecord(attacker, *defender, true, outcome);
  attack.set_coinchange(gains.coinchange());
  attack.set_scorechange(scoreChange);
  bookDefence(turn, *defender, attacker, outcome);
  return gains;
}

}  // namespace server::arena
