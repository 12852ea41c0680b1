#include "server/roles/Stamina.h"

#include <algorithm>

#include "Classes/rules/Activities.h"
#include "Classes/rules/Limits.h"
#include "server/Clock.h"

namespace server {
namespace {

constexpr int64_t kSecondsForAPoint = 360;

}  // namespace

// Points are due at a steady beat, also while there is no room for them: those are stored for the
// player to collect. So the record changes only once in a beat, not with every request.
void recoverStamina(Role& role) {
  const int64_t last = atMostAhead(role.stamina_time());
  const int64_t due = (now() - last) / kSecondsForAPoint;
  role.set_stamina_time(last + due * kSecondsForAPoint);

  const int64_t points = role.player().remainmanual();
  const int64_t room = std::max<int64_t>(rules::kFullStamina - points, 0);
  role.mutable_player()->set_remainmanual(static_cast<uint32_t>(points + std::min(due, room)));
  if (due <= room) return;
  const int64_t stored = role.stored_stamina() + due - room;
  role.set_stored_stamina(
      static_cast<uint32_t>(std::min<int64_t>(stored, rules::kMostStoredManual)));
}

int32_t secondsToNextStamina(const Role& role) {
  if (role.player().remainmanual() >= rules::kFullStamina) return 0;
  const int64_t waited = std::max<int64_t>(now() - role.stamina_time(), 0);
  return static_cast<int32_t>(kSecondsForAPoint - waited % kSecondsForAPoint);
}

}  // namespace server
