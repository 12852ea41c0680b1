/*
 * Keeps two arrays of numbers in the role, each with the target type as its index: daily counts
 * that add up, and records that only rise. Writing lengthens an array as needed, and reading goes
 * through elementOr, so a type may lie beyond the end.
 */
#include "server/roles/Progress.h"

#include <algorithm>

#include "Classes/CfgMaster/CfgElement.h"

namespace server {

void count(Role& role, vmsg::DAILY_TARGET_TYPE type, uint32_t times) {
  auto& counts = *role.mutable_daily()->mutable_counts();
  // New places hold 0: type 5 in an array of 2 makes it 6 long.
  if (counts.size() <= type) counts.Resize(type + 1, 0);
  counts[type] += times;
}

uint32_t countedToday(const Role& role, uint32_t type) {
  return elementOr(role.daily().counts(), type);
}

void reach(Role& role, vmsg::MILESTONE_TARGET_TYPE type, uint32_t value) {
  if (value <= reached(role, type)) return;
  auto& records = *role.mutable_records();
  if (records.size() <= type) records.Resize(type + 1, 0);
  records[type] = value;
}

uint32_t reached(const Role& role, uint32_t type) { return elementOr(role.records(), type); }

void countKills(Role& role, uint64_t kills) {
  constexpr uint64_t kMostKillsOfFight = 1000;
  const auto believed = static_cast<uint32_t>(std::min(kills, kMostKillsOfFight));
  // reach() takes a new total, not a gain: after 200 kills, a fight reporting 5000 makes it 1200.
  reach(role, vmsg::MILESTONE_TARGET_MONSTERS,
        reached(role, vmsg::MILESTONE_TARGET_MONSTERS) + believed);
}

vmsg::CSTask taskRecord(uint32_t id, vmsg::TASK_STAT state, uint32_t progress) {
  vmsg::CSTask task;
  task.set_taskid(id);
  task.set_taskstat(state);
  task.set_r1(progress);
  task.set_r2(0);
  task.set_r3(0);
  task.set_r4(0);
  return task;
}

}  // namespace server
