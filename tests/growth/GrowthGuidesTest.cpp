// The guides that a task's module starts, for a player who holds only what the task and its stage
// have brought.
#include "Classes/game/task/TaskControl.h"
#include "server/roles/Progress.h"
#include "tests/growth/GrowthTest.h"

namespace {

struct Guide {
  const char* name;
  uint32_t task;         // that opens the module
  const char* endsOn;    // what he finds before him then
  uint32_t package = 0;  // of a stage before it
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
  followWholeGuide();
  settle();
  EXPECT_TRUE(game.has(guide.endsOn));
}

const Guide kGuides[] = {
    {"Lottery", 5, "LotteryPanel"},
    {"Fragments", 6, "entry_7"},
    {"Evolution", 7, "sub_entry_panel/entry_1025"},
    {"Elements", 8, "sub_entry_panel/entry_1026"},
    {"Today", 10, "entry_17"},
    {"Dungeons", 12, "entry_23"},
    {"BlackMarket", 15, "entry_7"},
    {"Genes", 16, "task_trace_layout"},
    {"Refit", 17, "task_trace_layout", 40002},
    {"SoulCards", 18, "entry_11"},
    {"Bargains", 19, "entry_20"},
};

INSTANTIATE_TEST_SUITE_P(, GrowthGuidesTest, testing::ValuesIn(kGuides),
                         [](const auto& each) { return each.param.name; });

}  // namespace
