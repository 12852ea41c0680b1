/*
 * Makes a leaderboard by reckoning one value for each stored role, leaving out those with 0 and
 * sorting the rest. Nothing is kept between calls, and RANK_FIRST works out every hero's full
 * values.
 */
#include "server/roles/Ranking.h"

#include <algorithm>

#include "server/roles/Profile.h"

namespace server {
namespace {

uint64_t valueOf(const Role& role, uint32_t type) {
  switch (type) {
    case vmsg::RANK_FIRST:
      return detailInfo(role).fightpower();
    case vmsg::RANK_ENDLESS:
      return std::max(role.best_endless_score(), role.player().nothinglandinfo().score());
    case vmsg::RANK_WAR_MAP:
      return role.player().newestwarmapid();
    case vmsg::RANK_FOURTH:
      return role.gold().gold();
    case vmsg::RANK_ARENA:
      // Without a score the value is 0, which keeps the role off the board.
      return role.has_arena_score() ? role.arena_score() : 0;
    default:
      throw Refusal{Reason::FAILED};
  }
}

}  // namespace

std::vector<vmsg::CSRankInfo> ranking(Store& store, uint32_t type) {
  std::vector<vmsg::CSRankInfo> rows;
  for (const Role& role : store.all()) {
    const uint64_t value = valueOf(role, type);
    if (value == 0) continue;
    vmsg::CSRankInfo& row = rows.emplace_back();
    row.set_uin(role.player().uin());
    row.set_nick(role.player().nick());
    row.set_value(value);
    row.set_level(role.player().level());
    row.set_showid(role.player().showid());
  }
  // Being stable, the sort leaves equals in the order of store.all(); that the lower id comes
  // first rests on it.
  std::ranges::stable_sort(rows, std::greater(), &vmsg::CSRankInfo::value);
  return rows;
}

}  // namespace server
