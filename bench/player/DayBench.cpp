// A whole day of play, frame by frame: the city, three of its entries and a stage in turn. The
// memory in use after the last hour must be within 5 % of that after the first. The server is in
// the same process and counts too.
//   day_bench [HOURS]

#include <malloc.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>

#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "engine/app/Clock.h"
#include "engine/base/Log.h"
#include "server/roles/Awards.h"
#include "server/roles/Rivals.h"
#include "tests/player/FightTest.h"
#include "tests/player/PanelEntries.h"

namespace {

constexpr double kMostGrowth = 1.05;
constexpr int64_t kHour = 3600;
constexpr uint32_t kStages = 30;
constexpr int kEntriesOfATurn = 3;
constexpr double kLongestFight = 400;  // seconds

const std::vector<unsigned> kEntries = panelEntries();

// In megabytes.
struct Memory {
  double resident;  // swings by some per cent with what the allocator happens to keep
  double inUse;     // of the heap
};

Memory memoryNow() {
  double size = 0, pages = 0;
  std::ifstream("/proc/self/statm") >> size >> pages;
  const struct mallinfo2 heap = mallinfo2();
  return {pages * getpagesize() / 1e6, static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6};
}

class Sleepless : public FightTest {
public:
  Sleepless() {
    const server::Role rival = storedRole(server::rivalUin(server::kRivals - 1));
    enterOpenCity([&](server::Role& role) {
      role.mutable_player()->set_level(rival.player().level());
      role.mutable_player()->set_weaponcfgid(rival.player().weaponcfgid());
      role.mutable_player()->set_newestwarmapid(kStages);
      *role.mutable_weapons() = rival.weapons();
      *role.mutable_worn() = rival.worn();
    });
    m_start = eng::clock().now();
  }

  // Ends in the same city with nothing open, so that hours can be compared.
  void playUntilHour(int hour) {
    while (eng::clock().now() < m_start + hour * kHour) {
      for (int i = 0; i < kEntriesOfATurn; ++i) visit(kEntries[m_visits++ % std::size(kEntries)]);
      fight(1 + m_fights++ % kStages);
      stroll();
      game.forget();  // the test kit's own log
    }
  }

  unsigned fights() const { return m_fights; }
  unsigned wins() const { return m_wins; }

private:
  void TestBody() override {}

  void visit(unsigned entryID) {
    the<EntryControl>().enter(entryID);
    game.run(5);
    closePanels();
  }

  void closePanels() {
    for (int tries = 0; tries < 20 && UIBoxLayer::isAnyPanelOpen(); ++tries) {
      game.hit("Escape");
      game.run(1);
    }
  }

  // He has rested, and sold what he has found.
  void refresh() {
    changeRole([](server::Role& role) {
      role.mutable_player()->set_remainmanual(100);
      role.mutable_bag()->clear_celllst();
      role.clear_mails();
      for (vmsg::CSWarMapInfo& stage : *role.mutable_stages()) stage.set_fightcnt(0);
    });
  }

  void fight(uint32_t stage) {
    refresh();
    const unsigned city = BaseScene::running()->getSceneID();
    the<CLevelControl>().enterStage(stage);
    waitForFight();
    game.run(1);
    fightUntil([] { return scene().isFightOver(); }, kLongestFight);
    game.waitFor(UIBoxLayer::isAnyPanelOpen, 20);
    game.run(5);
    m_wins += game.has("CResultPanel");
    for (int tries = 0; tries < 20 && CBaseFightScene::running(); ++tries) {
      if (!tapAny({"giveup_btn", "cancel_btn"})) game.hit("Escape");
      game.run(1);
    }
    waitForScene(city);
    game.run(2);
    closePanels();
  }

  void stroll() {
    for (const char* const key : {"S", "A", "D"}) {
      game.press(key);
      game.run(1);
      game.release(key);
      game.run(5);
    }
    closePanels();
  }

  int64_t m_start = 0;
  unsigned m_visits = 0;
  unsigned m_fights = 0;
  unsigned m_wins = 0;
};

}  // namespace

int main(int count, char** arguments) {
  const int hours = count > 1 ? std::atoi(arguments[1]) : 24;
  eng::setLogToConsole(false);
  Sleepless player;
  Memory first{}, last{};
  std::puts("hour  stages   won  resident MB  in use MB");
  for (int hour = 1; hour <= hours; ++hour) {
    player.playUntilHour(hour);
    last = memoryNow();
    if (hour == 1) first = last;
    std::printf("%4d %7u %5u %12.1f %10.2f\n", hour, player.fights(), player.wins(), last.resident,
                last.inUse);
    std::fflush(stdout);
  }
  const double growth = last.inUse / first.inUse;
  std::printf("times the first %15.3f %10.3f\n", last.resident / first.resident, growth);
  return growth <= kMostGrowth ? 0 : 1;
}
