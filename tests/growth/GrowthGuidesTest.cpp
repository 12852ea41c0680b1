// The guides that a townsman opens with a few words, for a player who holds only what the task and
// its stage have brought.
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/task/TaskControl.h"
#include "server/roles/Progress.h"
#include "tests/growth/GrowthTest.h"

namespace {

struct Guide {
  const char* name;
  uint32_t task;     // that opens the module
  uint32_t package;  // of a stage before it; 0 for none
  bool hasStory;
  int taps;
  const char* endsOn;  // a panel
  uint32_t deed = 0;   // the command that its taps send
};

class GrowthGuidesTest : public GrowthTest, public testing::WithParamInterface<Guide> {};

TEST_P(GrowthGuidesTest, LeadsToItsEnd) {
  const Guide& guide = GetParam();
  enterRich([&](server::Role& role) {
    *role.mutable_task() = server::taskRecord(guide.task, vmsg::TASK_COMMITTABLE);
    if (guide.package) server::give(role, server::drawPackage(guide.package));
  });
  the<TaskControl>().sendCommitTaskRqst();
  acceptNewModule();
  if (guide.hasStory) hearStory();
  for (int tap = 0; tap < guide.taps; ++tap) followGuide();
  if (guide.deed) waitForReply(guide.deed);
  settle();
  EXPECT_FALSE(the<GuideControl>().isGuideDuring());
  EXPECT_TRUE(game.has(guide.endsOn));
}

const Guide kGuides[] = {
    {"Lottery", 5, 0, true, 2, "LotteryPanel", vmsg::CMD_PLAYER_LOTTERY_DRAW},
    {"Fragments", 6, 0, true, 3, "FragPanel", vmsg::CMD_FRAGMENT_COMPOSE},
    {"Evolution", 7, 40006, true, 3, "EvolutionPanel", vmsg::CMD_PLAYER_EVOLVE},
    {"Elements", 8, 40004, true, 5, "task_trace_layout", vmsg::CMD_PLAYER_ATTR_STRENGTHEN},
    {"Today", 10, 0, true, 2, "DailyActPanel", vmsg::CMD_PLAYER_GET_FREE_MANUAL},
    {"Dungeons", 12, 0, true, 1, "DailyInstancePanel"},
    {"BlackMarket", 15, 0, true, 2, "BlackShopPanel"},
    {"Genes", 16, 0, false, 5, "task_trace_layout"},
    {"Refit", 17, 40002, false, 5, "task_trace_layout"},
    {"SoulCards", 18, 0, true, 1, "CQianghunPanel"},
    {"Bargains", 19, 0, true, 1, "CRestrictShopPanel"},
};

INSTANTIATE_TEST_SUITE_P(, GrowthGuidesTest, testing::ValuesIn(kGuides),
                         [](const auto& each) { return each.param.name; });

}  // namespace
