// The arena: a player searches an opponent, fights a copy of his hero on the client, and reports
// who has won. ArenaStore.cpp sells things for its medals.
#include "Classes/rules/Arena.h"

#include <algorithm>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CfgMaster/ArenaBuyNumCfgMaster.h"
#include "Classes/CfgMaster/ArenaDailyAwardCfgMaster.h"
#include "Classes/CfgMaster/ArenaMatchCostCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "server/Feature.h"
#include "server/features/arena/Standing.h"
#include "server/roles/Awards.h"
#include "server/roles/Fights.h"
#include "server/roles/Profile.h"
#include "server/roles/Progress.h"
#include "server/roles/Ranking.h"
#include "server/roles/Rivals.h"

namespace server {
namespace {

using namespace arena;

constexpr uint32_t kRivalsScore = 700;
constexpr uint32_t kRivalsScoreForALevel = 30;
// Also the length of the shortlist in drawOpponent(); with fewer roles to choose from, all of them
// are on it.
constexpr size_t kCandidates = 3;  // the nearest in fight power, of whom a search finds one
// What they should have of the player's power. They aim without fail: a good player beats one in
// eight of his equals, but two in three of these.
constexpr uint64_t kOpponentsPercent = 90;
constexpr int64_t kCoolDownSeconds = 60;

vmsg::CSArenaRespond& answer(Call& call) { return *call.reply().mutable_arenarespond(); }

// The larger goes first because the numbers are unsigned: distance(3, 5) is 2, while 3 - 5 would
// wrap to a huge number.
uint64_t distance(uint64_t a, uint64_t b) { return a > b ? a - b : b - a; }

// --- The state

// Only a lost defence offers a fight-back, and a player who is alone is attacked by nobody else.
void letRivalAttack(Call& call) {
  Role& role = call.role();
  std::vector<vmsg::CSRankInfo> rivals = ranking(call.store(), vmsg::RANK_ARENA);
  std::erase_if(rivals, [](const vmsg::CSRankInfo& row) { return !isRival(row.uin()); });
  // Nearest by arena score, unlike drawOpponent(), which goes by fight power. A store without
  // rivals gives end(), and then no attack takes place.
  const auto nearest = std::ranges::min_element(rivals, {}, [&](const vmsg::CSRankInfo& row) {
    return distance(row.value(), role.arena_score());
  });
  if (nearest != rivals.end())
    bookFight(call, call.roleOf(nearest->uin()), &role, {.hasAttackerWon = true});
}

void query(Call& call) {
  Role& role = call.role();
  // The attack comes before the look at arena_missed_attack, so that a mark it leaves is shown by
  // this very query. Once arena_visited is set, further queries book no attack, and a role that
  // has never fought gets none at all.
  if (!role.daily().arena_visited() && hasFought(role)) letRivalAttack(call);
  if (role.arena_missed_attack()) showRecords(role, call.notice(vmsg::CMD_ARENA_RECORD_NOTIFY));
  role.clear_arena_missed_attack();
  role.mutable_daily()->set_arena_visited(true);
  showState(role, call.reply());
}

void queryRecords(Call& call) {
  shortenRecords(call.role());
  showRecords(call.role(), call.reply());
}

// The range runs from start, the higher score, down to stop, and both ends belong to it: with
// start 1000 and stop 900 a score of 900 is in and 899 is out. Places count from 0 within the
// range, not within the whole ranking. The loop goes on after the last row that is shown, so that
// the asking role finds its place even further down; outside the range its place stays unset.
void queryLevelRanking(Call& call) {
  const auto& wanted = call.request.rankrequest().rankqueryarenaarmyrankrqst();
  auto& level = *call.reply().mutable_rankrespond()->mutable_rankqueryarenaarmyrankrsp();
  int place = 0;
  for (const vmsg::CSRankInfo& row : ranking(call.store(), vmsg::RANK_ARENA)) {
    if (row.value() < wanted.stop() || row.value() > wanted.start()) continue;
    if (place < std::min(wanted.cnt(), rules::kArenaRankRows)) *level.add_infos() = row;
    if (row.uin() == wanted.uin()) level.set_myarmyrank(place);
    ++place;
  }
}

// --- What is claimed and bought

void claimAward(Call& call) {
  Role& role = call.role();
  require(!role.daily().arena_award_claimed(), Reason::TOMORROW);
  // The award goes by the level at the moment of claiming.
  const auto level = static_cast<int>(levelOf(role));
  give(role, prizeOf(known(the<CArenaDailyAwardCfgMaster>().GetOneCfg(level)).elmtlst()));
  role.mutable_daily()->set_arena_award_claimed(true);
  answer(call).set_getawardrsp(1);
}

void buyFight(Call& call) {
  Role& role = call.role();
  const auto& prices = the<CArenaBuyNumCfgMaster>().rows();
  // The number already bought is also the index of the next price: after two purchases, row 2
  // holds the price of the third. When the rows run out, nothing more is sold today.
  const auto bought = static_cast<int>(role.daily().arena_fights_bought());
  require(bought < prices.size(), Reason::TOMORROW);
  take(role, gold(prices[bought].gold()));
  role.mutable_daily()->set_arena_fights_bought(static_cast<uint32_t>(bought) + 1);

  vmsg::CSArenaBuyNumRsp& counts = *answer(call).mutable_buynumrsp();
  counts.set_todayfightnum(role.daily().arena_fights());
  counts.set_todaybuynum(role.daily().arena_fights_bought());
}

void clearCoolDown(Call& call) {
  Role& role = call.role();
  // Nothing is charged when the wait is already over, for instance because it ran out while the
  // request was on its way. The client gets its reply all the same.
  if (coolDownOf(role) > 0) take(role, gold(the<CGlobalCfg>().row().arenacleancdcost()));
  role.clear_arena_cool_down_end();
  call.reply();
}

// end() never sets the wait further ahead than kCoolDownSeconds. A later end can come from a clock
// that was set back, and would keep the role out of the arena for too long.
void shortenCoolDown(Role& role) {
  role.set_arena_cool_down_end(atMostAhead(role.arena_cool_down_end(), kCoolDownSeconds));
}

// --- Fights

uint32_t drawOpponent(Call& call) {
  const Role& role = call.role();
  // With a power of 1000 the aim is 900. Others with 880, 930, 1000 and 1200 are then 20, 30, 100
  // and 300 away, so one of the first three is drawn and the last is left out.
  const uint64_t power = detailInfo(role).fightpower() * kOpponentsPercent / 100;
  std::vector<std::pair<uint64_t, uint32_t>> byDistance;
  for (const Role& other : call.store().all()) {
    const auto uin = static_cast<uint32_t>(other.player().uin());
    // Leaving out the last one offered makes each search bring somebody new. If he is the only
    // other role that has fought, the search is refused.
    if (hasFought(other) && uin != role.player().uin() && uin != role.arena_last_offered())
      byDistance.emplace_back(distance(detailInfo(other).fightpower(), power), uin);
  }
  require(!byDistance.empty(), Reason::NO_SUCH_PLAYER);
  // Pairs compare by distance first; the uin only decides between equals.
  std::ranges::sort(byDistance);
  return byDistance[CVLib::CRandom::Index(std::min(byDistance.size(), kCandidates))].second;
}

void findOpponent(Call& call) {
  Role& role = call.role();
  // The price belongs to the number of this search, counted from 1 each day. A number for which
  // the table gives no price is refused.
  const uint32_t searches = role.daily().arena_searches() + 1;
  uint32_t price = 0;
  require(the<CArenaMatchCostCfgMaster>().GetCostCoin(static_cast<int>(searches), price) == 0);
  // Paid before an opponent is known. If drawOpponent() then refuses, the whole turn is undone,
  // and the coins and the count of searches are as before.
  take(role, coins(price));
  role.mutable_daily()->set_arena_searches(searches);
  role.set_arena_last_offered(drawOpponent(call));
  role.set_arena_offer_stands(true);

  // Borrowed rather than read from the store, so the client sees the opponent brought up to this
  // moment.
  const Role& opponent = call.roleOf(role.arena_last_offered());
  vmsg::CSArenaFindOpponentRsp& found = *answer(call).mutable_findopponentrsp();
  found.set_uin(opponent.player().uin());
  found.set_name(opponent.player().nick());
  found.set_showid(opponent.player().showid());
  found.set_score(opponent.arena_score());
  found.set_fightpower(static_cast<uint32_t>(detailInfo(opponent).fightpower()));
  found.set_todaymatchnum(searches);
}

bool isToBeAvenged(const vmsg::CSArenaOneRecord& record, uint64_t attacker) {
  return record.opponentuin() == attacker && rules::allowsFightBack(record);
}

// The client names the opponent itself, so he must be either the one from the latest search, while
// that offer stands, or someone whose recorded attack may still be answered.
bool mayFight(const Role& role, uint64_t opponent) {
  return (role.arena_offer_stands() && opponent == role.arena_last_offered()) ||
         std::ranges::any_of(role.arena_records(),
                             [&](const auto& record) { return isToBeAvenged(record, opponent); });
}

void start(Call& call) {
  Role& role = call.role();
  Daily& daily = *role.mutable_daily();
  const uint64_t opponent = call.request.arenarequest().startfightuinrqst();
  require(rules::arenaFightsLeft(daily.arena_fights(), daily.arena_fights_bought()) > 0,
          Reason::TOMORROW);
  require(coolDownOf(role) == 0 && mayFight(role, opponent));
  // The fight is used up at its start, so one that is never reported counts as well.
  daily.set_arena_fights(daily.arena_fights() + 1);
  // Only the offer ends. arena_last_offered keeps the uin, which the next search needs to leave
  // him out.
  role.clear_arena_offer_stands();
  // The counterpart is endFight() in end(); both must be given the same command and the same
  // opponent.
  beginFight(role, vmsg::CMD_ARENA_START_FIGHT, opponent);
  role.clear_paid_rescues();

  vmsg::CSArenaStartFightRsp& fighters = *answer(call).mutable_startfightrsp();
  *fighters.mutable_mydetail() = detailInfo(role);
  *fighters.mutable_opponentdetail() = detailInfo(call.roleOf(opponent));
}

// False when the report names no defeat of the role: then it was an ordinary fight.
bool strikeAvengedRecord(Role& role, const vmsg::CSArenaEndFightRqst& report) {
  auto& records = *role.mutable_arena_records();
  // Time and opponent must both fit, as the same attacker may have left several records. The
  // record is erased, so each defeat can be avenged only once.
  const auto avenged = std::ranges::find_if(records, [&](const auto& record) {
    return record.time() == report.recordtime() && isToBeAvenged(record, report.opponentuin());
  });
  if (avenged == records.end()) return false;
  records.erase(avenged);
  return true;
}

void end(Call& call) {
  Role& role = call.role();
  const vmsg::CSArenaEndFightRqst& report = call.request.arenarequest().endfightuinrqst();
  endFight(role, vmsg::CMD_ARENA_START_FIGHT, report.opponentuin());
  // strikeAvengedRecord() is called only when the client calls this a fight-back. Otherwise the
  // record stays, and with it the chance to avenge it later.
  const Outcome outcome{.hasAttackerWon = report.ismywin() != 0,
                        .isFightBack = report.isfightback() && strikeAvengedRecord(role, report)};
  // In his first fight the client has put somebody else in the opponent's place.
  Role* const opponent = hasFought(role) ? &call.roleOf(report.opponentuin()) : nullptr;
  *answer(call).mutable_endfightrsp() = bookFight(call, role, opponent, outcome);
  // The wait counts from the report, so the length of the fight is no part of it.
  role.set_arena_cool_down_end(now() + kCoolDownSeconds);
  count(role, vmsg::DAILY_TARGET_ARENA);
  // This takes the total of wins, so it is read after the booking, while count() above adds one
  // fight, won or lost.
  reach(role, vmsg::MILESTONE_TARGET_ARENA_WINS, role.arena_wins());
}

// A rival of level 10 starts with 700 + 30 * 10 = 1000 points.
void rankRival(Role& rival) {
  rival.set_arena_score(kRivalsScore + kRivalsScoreForALevel * rival.player().level());
}

constexpr Command kCommands[] = {
    {vmsg::CMD_ARENA_QUERY, query},
    {vmsg::CMD_ARENA_QUERY_RECORDS, queryRecords},
    {vmsg::CMD_RANK_QUERY_ARENA_LEVEL, queryLevelRanking},
    {vmsg::CMD_ARENA_GET_AWARD, claimAward},
    {vmsg::CMD_ARENA_BUY_FIGHT, buyFight},
    {vmsg::CMD_ARENA_CLEAR_COOLDOWN, clearCoolDown},
    {vmsg::CMD_ARENA_FIND_OPPONENT, findOpponent},
    {vmsg::CMD_ARENA_START_FIGHT, start},
    {vmsg::CMD_ARENA_END_FIGHT, end},
};

}  // namespace

// No command calls rankRival() or shortenCoolDown(). They run as hooks, for a new rival and for a
// role that is brought up to this moment.
Feature arenaFeature() {
  return {.commands = kCommands, .newRival = rankRival, .catchUp = shortenCoolDown};
}

}  // namespace server
