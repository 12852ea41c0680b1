// The leaderboards, and the coins that a place on them brings every evening.

#include <algorithm>
#include <array>
#include <cstdio>
#include <map>

#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "server/Feature.h"
#include "server/Limits.h"
#include "server/ZoneState.pb.h"
#include "server/roles/Mails.h"
#include "server/roles/Ranking.h"
#include "server/roles/Rivals.h"

namespace server {
namespace {

// Divided by the place.
constexpr uint32_t kFirstPlaceCoins = 10000;

// The order matters beyond this file's loops: the index of a row is also the index in Places and
// in the ranking coins stored with each role. After a change of order, stored coins would show
// under the wrong ranking until the next awards.
constexpr struct {
  vmsg::RANK_TYPE type;
  const char* name;
} kAwarded[] = {
    {vmsg::RANK_FIRST, "Power"},
    {vmsg::RANK_ENDLESS, "Score"},
    {vmsg::RANK_WAR_MAP, "Stage"},
    {vmsg::RANK_FOURTH, "Gold"},
};
constexpr int kAwardedCount = std::size(kAwarded);

void queryRanking(Call& call) {
  const vmsg::CSRankQueryRqst& asked = call.request.rankrequest().rankqueryrqst();
  // With both positions known not to be negative, the casts to size_t below cannot turn them into
  // huge numbers.
  require(asked.startpos() >= 0 && asked.stoppos() >= asked.startpos());
  const std::vector<vmsg::CSRankInfo> rows = ranking(call.store(), asked.ranktype());

  auto& reply = *call.reply().mutable_rankrespond()->mutable_rankqueryrsp();
  reply.set_ranktype(asked.ranktype());
  reply.set_startpos(asked.startpos());
  reply.set_stoppos(asked.stoppos());
  // Positions count from 0 and the last one is included: 0 to 9 gives an end of 10, or 4 if only
  // four rows exist. A start beyond the end gives an empty list, and kMostRankingRows caps a wide
  // range.
  const size_t end = std::min(rows.size(), static_cast<size_t>(asked.stoppos()) + 1);
  auto place = static_cast<size_t>(asked.startpos());
  while (place < end && reply.infos_size() < kMostRankingRows) *reply.add_infos() = rows[place++];
}

void queryOwnPlace(Call& call) {
  const uint32_t type = call.request.rankrequest().rankquerymyrankrqst().ranktype();
  const std::vector<vmsg::CSRankInfo> rows = ranking(call.store(), type);
  const auto own = std::ranges::find(rows, call.session.uin, &vmsg::CSRankInfo::uin);
  const bool isRanked = own != rows.end();
  const uint64_t value = isRanked ? own->value() : 0;

  auto& reply = *call.reply().mutable_rankrespond()->mutable_rankquerymyrankrsp();
  reply.set_ranktype(type);
  // Counts from 0, so the leader gets 0 and who is not ranked gets -1. The places used for the
  // awards count from 1 instead.
  reply.set_rank(isRanked ? static_cast<int32_t>(own - rows.begin()) : -1);
  reply.set_score(static_cast<int32_t>(bounded(value)));
}

// --- The awards

// In seconds since 0:00.
int64_t awardTime() {
  // Both stay 0 if the text cannot be read, which means midnight. "21:30" gives (21 * 60 + 30) *
  // 60 = 77400.
  int hours = 0;
  int minutes = 0;
  std::sscanf(the<CGlobalCfg>().row().awardranktime().c_str(), "%2d:%2d", &hours, &minutes);
  return (hours * 60 + minutes) * 60;
}

// The latest day whose hour of the awards has come.
int64_t awardDay() { return timeOfDay() >= awardTime() ? today() : today() - 1; }

// For each of kAwarded; from 1, and 0 for who is not ranked.
using Places = std::array<uint32_t, kAwardedCount>;

void award(Role& role, const Places& places) {
  std::string text = "Your ranks today:\n";
  uint32_t sum = 0;
  // One entry is added for each ranking, even when it is 0, so that queryAwards() can find the
  // coins by index.
  role.clear_ranking_coins();
  for (size_t i = 0; i < places.size(); ++i) {
    // The division drops the rest: place 3 brings 3333 coins, and any place after 10000 brings
    // none. Place 0 means not ranked and must not become a divisor.
    const uint32_t won = places[i] ? kFirstPlaceCoins / places[i] : 0;
    role.add_ranking_coins(won);
    sum += won;
    if (places[i]) text += std::string("\n") + kAwarded[i].name + ": " + std::to_string(places[i]);
  }
  sendMail(role, "Your ranking reward", text, {coins(sum)});
}

// Once, however many evenings have passed while the server was off.
void settleRankings(Turn& turn) {
  const int64_t day = awardDay();
  const int64_t settled = turn.zone().ranking_day();
  // Worked out before the day is stored, as storing it makes has_ranking_day() true. A zone
  // without a stored day only notes the current one and pays nothing. With day 5 settled and day 8
  // reached, the awards are given once and 8 is stored.
  const bool isDue = turn.zone().has_ranking_day() && settled < day;
  // Where the clock was set back, the next evening may have been paid already.
  turn.zone().set_ranking_day(std::clamp(settled, day, day + 1));
  if (!isDue) return;

  // Places from all the rankings are gathered first, so each player gets a single mail. A new
  // entry starts with zeros, which stand for not ranked.
  std::map<uint64_t, Places> players;
  for (size_t i = 0; i < std::size(kAwarded); ++i) {
    uint32_t place = 0;
    for (const vmsg::CSRankInfo& row : ranking(turn.store(), kAwarded[i].type))
      players[row.uin()][i] = ++place;
  }
  for (const auto& [uin, places] : players) {
    // Rivals keep their places, so the players behind them do not move up.
    if (!isRival(uin)) award(turn.roleOf(uin), places);
  }
}

void queryAwards(Call& call) {
  // Settles first, so that an evening whose hour has just come is already in the answer.
  settleRankings(call);
  const Role& role = call.role();
  auto& reply = *call.reply().mutable_playerrespond()->mutable_queryawardrank_rsp();
  // Once today's hour has come this is zero or less, and a day is added to reach tomorrow's.
  const int64_t left = awardTime() - timeOfDay();
  reply.set_remaintime(static_cast<int32_t>(left > 0 ? left : left + kSecondsOfDay));
  for (int i = 0; i < kAwardedCount; ++i) {
    const uint32_t won = elementOr(role.ranking_coins(), i);
    vmsg::CSAwardRankInfo& info = *reply.add_infos();
    info.set_ranktype(kAwarded[i].type);
    info.set_haslastaward(won > 0);
    info.set_coin(won);
    info.set_arenamoney(0);
  }
}

constexpr Command kCommands[] = {
    {vmsg::CMD_RANK_QUERY, queryRanking},
    {vmsg::CMD_RANK_QUERY_OWN, queryOwnPlace},
    {vmsg::CMD_PLAYER_QUERY_RANK_AWARDS, queryAwards},
};

}  // namespace

Feature rankingsFeature() {
  // Running at every tick is cheap, because settleRankings() returns before it reads a ranking
  // unless a new evening is due.
  return {.commands = kCommands, .start = settleRankings, .tick = settleRankings};
}

}  // namespace server
