// The list of the daily activities, the news of their states, and the gift of stamina. The two
// others are features of their own: BossWar.cpp and Defence.cpp.
#include <map>

#include "Classes/rules/Activities.h"
#include "server/Feature.h"
#include "server/features/events/ActivityStates.h"
#include "server/features/events/StandIn.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

// What the client was told last. Empty until it has asked for the list, or has come back with one.
struct Heard {
  std::map<uint32_t, vmsg::ACT_STAT> states;
};

void query(Call& call) {
  Role& role = call.role();
  letStandInReturn(call, role);
  auto& list = *call.reply().mutable_actrespond()->mutable_actqueryrsp();
  for (const vo::DailyActCfg& row : the<CDailyActCfgMaster>().rows()) {
    const vmsg::ACT_STAT state = stateOf(call, role, row.actid());
    const Hours hours = hoursOf(row).value_or(Hours{});
    vmsg::CSActInfo& activity = *list.add_actinfos();
    activity.set_actid(row.actid());
    activity.set_actstat(state);
    activity.set_starttime(hours.first);
    activity.set_overtime(hours.last);
    if (row.actid() == vmsg::ACT_FREE_MANUAL)
      activity.mutable_manualact()->set_manualcnt(rules::kStaminaGift);
    if (row.actid() == vmsg::ACT_WORLD_BOSS)
      activity.mutable_worldbossact()->set_delegated(role.has_stand_in_day());
    call.session.memory.of<Heard>().states[row.actid()] = state;
  }
}

void tellChanges(Turn& turn, Session& session, const Role& role) {
  for (auto& [activity, heard] : session.memory.of<Heard>().states) {
    const vmsg::ACT_STAT state = stateOf(turn, role, activity);
    if (std::exchange(heard, state) == state) continue;
    Message& news = turn.noticeTo(session.uin, vmsg::CMD_ACTIVITY_STATE_NOTIFY);
    vmsg::CSActStatChange& change = *news.mutable_actrespond()->mutable_actstatnotify();
    change.set_actid(activity);
    change.set_actstat(state);
  }
}

// A client that comes back still shows the list, but with its link the server has forgotten it.
void tellAgain(Turn& turn, const Role* before, const Role& role) {
  Session* const session = turn.sessionOf(role.player().uin());
  if (before || !session) return;
  for (const vo::DailyActCfg& row : the<CDailyActCfgMaster>().rows())
    session->memory.of<Heard>().states.try_emplace(row.actid());
  tellChanges(turn, *session, role);
}

// The roles are only looked at: borrowed, they would be brought up to date every second.
void tick(Turn& turn) {
  for (Session* const session : turn.online()) {
    if (session->memory.of<Heard>().states.empty()) continue;
    if (const auto role = turn.store().load(session->uin)) tellChanges(turn, *session, *role);
  }
}

void takeStaminaGift(Call& call) {
  Role& role = call.role();
  const vmsg::ACT_STAT state = stateOf(call, role, vmsg::ACT_FREE_MANUAL);
  require(state != vmsg::ACT_STAT_CLAIMED, Reason::TOMORROW);
  require(state == vmsg::ACT_STAT_OPEN, Reason::NOT_OPEN);
  give(role, stamina(rules::kStaminaGift));
  role.mutable_daily()->set_stamina_gift_taken(true);
  call.reply();
  tellChanges(call, call.session, role);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_ACTIVITY_QUERY, query},
    {vmsg::CMD_PLAYER_GET_FREE_MANUAL, takeStaminaGift},
};

}  // namespace

Feature activitiesFeature() { return {.commands = kCommands, .changed = tellAgain, .tick = tick}; }

}  // namespace server
