#include "server/roles/Stamina.h"

#include <algorithm>
#include "server/Clock.h"

namespace server {
namespace {

constexpr int64_t kSecondsForAPoint = 360;

}  // namespace

void recoverStamina(Role& role) {
  const int64_t now = server::now();
  vmsg::CSPlayerInfo& player = *role.mutable_player();
  // The clock may have been set back meanwhile.
  const int64_t waited = std::max<int64_t>(now - role.stamina_time(), 0);
  const int64_t points = waited / kSecondsForAPoint;
  if (player.remainmanual() + points >= kFullStamina) {
    player.set_remainmanual(std::max(player.remainmanual(), kFullStamina));
    player.set_updateremaintime(0);
    return role.set_stamina_time(now);
  }
  player.set_remainmanual(static_cast<uint32_t>(player.remainmanual() + points));
  player.set_updateremaintime(static_cast<int32_t>(kSecondsForAPoint - waited % kSecondsForAPoint));
  role.set_stamina_time(now - waited % kSecondsForAPoint);
}

}  // namespace server
