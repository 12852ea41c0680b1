// Thirty days of a player who pays nothing, and there is still something to reach. Each prints a
// line: docs/economy.md has some of them.
#include <cstdio>

#include "server/Clock.h"
#include "tests/balance/FreePlayer.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

TEST_F(WorldTest, AFreePlayerGrowsForAMonth) {
  FreePlayer max(join("Max"));
  for (int day = 1; day <= 30; ++day) {
    max.playDay();
    const Role role = max.role();
    std::printf("day %2d: level %2u, stage %2u, weapon %u level %2u, power %6lu, %lu coins left\n",
                day, role.player().level(), role.player().newestwarmapid(),
                role.weapons().playerweapon().cfgid(), role.weapons().playerweapon().level(),
                static_cast<unsigned long>(max.power()),
                static_cast<unsigned long>(role.player().coin()));
    advance(kSecondsOfDay);
  }
  constexpr uint32_t kTopLevel = 60;
  EXPECT_GT(max.role().player().level(), kTopLevel - 10);
  EXPECT_LT(max.role().player().level(), kTopLevel);
}

}  // namespace
}  // namespace server
