#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/task/TaskControl.h"
#include "server/roles/Progress.h"
#include "tests/growth/GrowthTest.h"

namespace {

struct Guide {
  const char* name;
  uint32_t task;  // that opens the module
  int steps;
  const char* endsOn;  // a panel
};

class GrowthGuidesTest : public GrowthTest, public testing::WithParamInterface<Guide> {};

TEST_P(GrowthGuidesTest, LeadsToItsEnd) {
  enterRich([](server::Role& role) {
    *role.mutable_task() = server::taskRecord(GetParam().task, vmsg::TASK_COMMITTABLE);
    server::give(role, server::Thing{vmsg::THING_PART, 103, 1});
  });
  the<TaskControl>().sendCommitTaskRqst();
  acceptNewModule();
  for (int step = 0; step < GetParam().steps; ++step) followGuide();
  settle();
  EXPECT_FALSE(the<GuideControl>().isGuideDuring());
  EXPECT_TRUE(game.has(GetParam().endsOn));
}

INSTANTIATE_TEST_SUITE_P(, GrowthGuidesTest,
                         testing::Values(Guide{"Lottery", 4, 1, "LotteryPanel"},
                                         Guide{"Fragments", 6, 2, "FragPanel"},
                                         Guide{"Evolution", 7, 2, "EvolutionPanel"},
                                         Guide{"Elements", 8, 2, "AttrStrengthenInfoPanel"},
                                         Guide{"Genes", 16, 5, "task_trace_layout"},
                                         Guide{"Refit", 17, 5, "task_trace_layout"},
                                         Guide{"SoulCards", 18, 1, "CQianghunPanel"}),
                         [](const auto& each) { return each.param.name; });

}  // namespace
