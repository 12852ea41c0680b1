// A newcomer's first ten minutes, by taps and keys alone.
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/login/UserObj.h"
#include "tests/player/NewcomerTest.h"

using testing::Contains;
using testing::HasSubstr;

namespace {

class FirstMinutesTest : public NewcomerTest {
protected:
  // The pictures are numbered: read in a row, they are what he sees.
  void look(double after = 0.5) {
    game.run(after);
    game.savePicture("lesson_first_minutes_" + std::to_string(10 + m_pictures++) + ".png");
  }
  void goWhereTheGuidePoints() {
    look(1);
    followGuide();
  }

private:
  int m_pictures = 0;
};

TEST_F(FirstMinutesTest, FromTheTitleToTheFirstStagesAward) {
  makeRole();
  passLessons();

  look();
  hearStory();
  goWhereTheGuidePoints();  // to the mayor
  hearStory();
  goWhereTheGuidePoints();  // to Bolt
  hearStory();
  look();
  hearStory();
  goWhereTheGuidePoints();  // Bolt's task
  hearStory();
  goWhereTheGuidePoints();  // to the portal
  ASSERT_TRUE(game.waitFor([this] { return game.has("WarMapPanel"); }, 20));
  goWhereTheGuidePoints();  // the first stage
  goWhereTheGuidePoints();

  waitForFight();
  look();
  ASSERT_TRUE(fightUntil([] { return scene().isFightOver(); }, 180));
  waitForReply(vmsg::CMD_WAR_MAP_END);
  look(1);
  ASSERT_TRUE(game.waitFor([this] { return game.has("CResultPanel/sure_btn"); }, 20));
  look(1);
  game.tap("CResultPanel/sure_btn");

  waitForScene(the<UserObj>().info.sceneID);
  tapWhenInReach("LevelUpPanel/ok_btn");
  look();
  EXPECT_EQ(game.textOf("task_hint_txt"), "Done! Now tell Bolt");
  game.tap("task_trace_layout");
  hearStory();
  waitForReply(vmsg::CMD_TASK_COMMIT);
  EXPECT_EQ(storedRole().task().taskid(), 3u);
  for (int i = 0; i < 2; ++i) look(1.5);
  tapWhenInReach("LevelUpPanel/ok_btn");
  for (int i = 0; i < 2; ++i) look(1.5);
  EXPECT_THAT(game.log(), Not(Contains(HasSubstr("guide ================ error"))));
}

}  // namespace
