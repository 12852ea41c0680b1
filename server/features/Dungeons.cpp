// The daily dungeons. A fight there has no start, and a loss is never told: all is booked with the
// win. It counts for the day on which the dungeons were last listed, so it may end after midnight.
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/DailyInstanceCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"
#include "server/roles/Profile.h"

namespace server {
namespace {

// Keeps a day and a list of the wins booked for it, one entry per win, and works out the fights
// left from both. A query starts a new day when the date has changed. A win is checked against the
// stored day, then booked, paid for with stamina and rewarded.
void beginDay(Role& role) {
  role.set_dungeon_day(today());
  role.clear_dungeon_wins();
}

uint32_t fightsLeft(const Role& role, uint32_t key) {
  // The weekday is that of the stored day, not of today: a dungeon listed before midnight stays
  // open for a win told after it.
  const int weekday = weekdayOf(role.dungeon_day());
  if (!the<DailyInstanceCfgMaster>().isInstanceOpen(weekday, static_cast<int>(key))) return 0;
  // Each win has its own entry, so with wins of 3, 3 and 5 the dungeon with key 3 has been won
  // twice.
  const auto wins = static_cast<uint32_t>(std::ranges::count(role.dungeon_wins(), key));
  return privilegeLeft(role, vmsg::VIP_DAILY_INSTANCE, wins);
}

template <class Reply>
void showFightsLeft(const Role& role, Reply& reply) {
  // Closed dungeons are listed too, with no fights left.
  for (const vo::DailyInstanceCfg& row : the<DailyInstanceCfgMaster>().rows()) {
    vmsg::CSDailyInstanceElmt& dungeon = *reply.add_instances();
    dungeon.set_key(row.key());
    dungeon.set_challengecnt(fightsLeft(role, row.key()));
  }
}

void query(Call& call) {
  Role& role = call.role();
  if (role.dungeon_day() != today()) beginDay(role);
  showFightsLeft(role, *call.reply().mutable_warmaprespond()->mutable_querydailyinstance_rsp());
}

void pass(Call& call) {
  Role& role = call.role();
  const auto& won = call.request.warmaprequest().passdailyinstance_rqst();
  const auto& row = known(the<DailyInstanceCfgMaster>().getOneCfg(static_cast<int>(won.key())));
  const auto& level = known(elementAt(row.todayinstances(), won.passlvl()));
  // Only for a role that never listed the dungeons. An older day is left as it is, since the win
  // belongs to it.
  if (!role.has_dungeon_day()) beginDay(role);
  require(fightsLeft(role, row.key()) > 0, Reason::TOMORROW);

  role.add_dungeon_wins(row.key());
  take(role, stamina(the<CGlobalCfg>().row().dailyinstancemanualcost()));
  // Drawn once and kept, so that the answer shows the very things the role received.
  const Things prize = drawPackage(level.awardpkgid());
  earn(role, prize);

  auto& reply = *call.reply().mutable_warmaprespond()->mutable_passdailyinstance_rsp();
  showFightsLeft(role, reply);
  addAwards(*reply.mutable_awardlst(), prize);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_WAR_MAP_QUERY_DAILY_INSTANCE, query},
    {vmsg::CMD_WAR_MAP_PASS_DAILY_INSTANCE, pass},
};

}  // namespace

Feature dungeonsFeature() { return {.commands = kCommands}; }

}  // namespace server
