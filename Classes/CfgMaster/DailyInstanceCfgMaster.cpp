/*
 * Answers which dungeons are open on a weekday by searching the list of days in their rows.
 */
#include "Classes/CfgMaster/DailyInstanceCfgMaster.h"

namespace {

bool isOpen(const vo::DailyInstanceCfg& row, int day) {
  const auto& days = row.openday();
  return std::find(days.begin(), days.end(), static_cast<uint32_t>(day)) != days.end();
}

}  // namespace

bool DailyInstanceCfgMaster::isInstanceOpen(int day, int key) const {
  const Row* const row = peek(static_cast<uint32_t>(key));
  return row && isOpen(*row, day);
}

// With 3 and 1 open and 2 closed, keys becomes 1, 3, 2. The closed ones keep the order of the
// table and are not sorted.
void DailyInstanceCfgMaster::sortTodayInstance(int day, std::vector<int>& keys) const {
  std::vector<int> closed;
  keys.clear();
  for (const Row& row : rows()) {
    (isOpen(row, day) ? keys : closed).push_back(static_cast<int>(row.key()));
  }
  if (keys.empty()) return;
  std::sort(keys.begin(), keys.end());
  keys.insert(keys.end(), closed.begin(), closed.end());
}
