/*
 * Tells how a daily activity stands for a role. stateOf asks in turn what the role has done today,
 * which activities are marked as running in the server's memory, and which hours the table gives;
 * the first that fits decides. mayJoin reduces that to yes or no, and setRunning keeps the marks.
 */
#include "server/features/events/ActivityStates.h"

#include <cstdio>
#include <set>

#include "Classes/CVLib/CVSingleton.h"
#include "server/Clock.h"

namespace server {
namespace {

constexpr int32_t kMinute = 60;

struct Running {
  std::set<uint32_t> activities;
};

bool isWithinHours(uint32_t activity) {
  const auto* const row = the<CDailyActCfgMaster>().GetDailyActCfgByID(activity);
  const std::optional<Hours> hours = row ? hoursOf(*row) : std::nullopt;
  if (!hours) return false;
  const bool hasBegun = timeOfDay() >= hours->first;
  // The last minute counts in full: with 20:00-20:30 it is open until 20:30:59.
  const bool lasts = timeOfDay() < hours->last + kMinute;
  // With 23:00-01:00 at 00:30, hasBegun is false but lasts is true, so it is open.
  return hours->first <= hours->last ? hasBegun && lasts : hasBegun || lasts;  // or past midnight
}

}  // namespace

std::optional<Hours> hoursOf(const vo::DailyActCfg& row) {
  int fromHour = 0, fromMinute = 0, toHour = 0, toMinute = 0;
  if (std::sscanf(row.timedesc().c_str(), "%2d:%2d-%2d:%2d", &fromHour, &fromMinute, &toHour,
                  &toMinute) != 4)
    return std::nullopt;
  return Hours{(fromHour * 60 + fromMinute) * kMinute, (toHour * 60 + toMinute) * kMinute};
}

void setRunning(Turn& turn, vmsg::ACT_ID activity, bool isRunning) {
  std::set<uint32_t>& running = turn.memory().of<Running>().activities;
  running.erase(activity);
  if (isRunning) running.insert(activity);
}

vmsg::ACT_STAT stateOf(Turn& turn, const Role& role, uint32_t activity) {
  // What was done on another day must not count, so an old Daily is read as an empty one.
  const Daily& daily = role.daily().day() == today() ? role.daily() : Daily::default_instance();
  if (activity == vmsg::ACT_FREE_MANUAL && daily.stamina_gift_taken())
    return vmsg::ACT_STAT_CLAIMED;
  if (activity == vmsg::ACT_WORLD_BOSS && daily.boss_beaten()) return vmsg::ACT_STAT_OVER;
  if (turn.memory().of<Running>().activities.contains(activity)) return vmsg::ACT_STAT_RUNNING;
  return isWithinHours(activity) ? vmsg::ACT_STAT_OPEN : vmsg::ACT_STAT_OVER;
}

bool mayJoin(Turn& turn, const Role& role, vmsg::ACT_ID activity) {
  const vmsg::ACT_STAT state = stateOf(turn, role, activity);
  return state == vmsg::ACT_STAT_OPEN || state == vmsg::ACT_STAT_RUNNING;
}

}  // namespace server
