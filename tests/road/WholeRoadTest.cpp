// The whole game in one go, by taps and keys, for a new role that is given nothing but time.
#include "Classes/CfgMaster/GuideCfgMaster.h"
#include "Classes/game/task/TaskControl.h"
#include "tests/road/Explorer.h"

using testing::Contains;
using testing::HasSubstr;

namespace {

class WholeRoadTest : public Explorer {
protected:
  void expectEveryGuideFollowed() {
    EXPECT_THAT(game.log(), Not(Contains(HasSubstr("guide ================ error"))));
    for (const auto& guide : the<GuideCfgMaster>().rows()) {
      const std::string end =
          "guide ================ end GuideID=" + std::to_string(guide.guideid());
      EXPECT_THAT(game.log(), Contains(HasSubstr(end + " "))) << guide.guidename();
    }
  }
};

TEST_F(WholeRoadTest, FromTheTitleThroughEveryTaskEntryAndMode) {
  makeRole();
  passLessons();
  settle();
  while (task().taskid() <= the<TaskControl>().getMaxTaskID()) doTask();
  goHome();
  EXPECT_EQ(storedRole().player().newestwarmapid(), 2 * kStagesOfAChapter);
  expectEveryGuideFollowed();

  visitEveryEntry();
  grow();
  playEveryMode();
}

}  // namespace
