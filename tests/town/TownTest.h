#pragma once
// A player in the city, and what tests of the city ask about him.

#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/CityScene.h"
#include "Classes/game/role/CMainHero.h"
#include "tests/player/PlayerTest.h"

inline constexpr unsigned kHarbour = 1001;
inline constexpr unsigned kPeak = 1002;

// All nodes of a kind below the root.
template <class T>
std::vector<const T*> nodesOf(const eng::Node& root) {
  std::vector<const T*> found;
  if (const auto* const own = dynamic_cast<const T*>(&root)) found.push_back(own);
  for (const eng::Node* const child : root.children())
    std::ranges::copy(nodesOf<T>(*child), std::back_inserter(found));
  return found;
}

class TownTest : public PlayerTest {
protected:
  // The day's offers would come in his way.
  explicit TownTest(eng::Size frame = kit::usualFrame()) : PlayerTest(frame) {
    the<AutoPopControl>().clear();
  }

  static CityScene& city() { return dynamic_cast<CityScene&>(*BaseScene::running()); }
  static CMainHero& hero() { return *city().getOwnRole(); }

  static RoleChange atTask(uint32_t task, vmsg::TASK_STAT state) {
    return [=](server::Role& role) {
      role.mutable_task()->set_taskid(task);
      role.mutable_task()->set_taskstat(state);
    };
  }
  static RoleChange in(unsigned area) {
    return [=](server::Role& role) { role.mutable_player()->set_sceneid(area); };
  }
};
