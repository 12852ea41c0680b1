#include "server/roles/Progress.h"

namespace server {

void count(Role& role, vmsg::DAILY_TARGET_TYPE type, uint32_t times) {
  auto& counts = *role.mutable_daily()->mutable_counts();
  if (counts.size() <= type) counts.Resize(type + 1, 0);
  counts[type] += times;
}

uint32_t countedToday(const Role& role, uint32_t type) {
  const auto& counts = role.daily().counts();
  return type < static_cast<uint32_t>(counts.size()) ? counts[static_cast<int>(type)] : 0;
}

}  // namespace server
