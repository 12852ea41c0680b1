// The step-by-step guide: the newcomer's, and what keeps every guide from locking the screen.
#include "Classes/CfgMaster/ExpCfgMaster.h"
#include "Classes/CfgMaster/GuideStepCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/guide/GuideView.h"
#include "Classes/game/setting/CSetPanel.h"
#include "Classes/game/setting/SetSysControl.h"
#include "Classes/game/task/TaskControl.h"
#include "server/roles/Progress.h"
#include "tests/player/Belongings.h"
#include "tests/player/PlayerTest.h"

using server::Role;
using testing::Contains;
using testing::HasSubstr;

namespace {

constexpr unsigned kWeaponsGuide = 3;

// Reads the guide's progress from the GuideControl singleton while the tests act through taps,
// keys and stories. Most tests start a guide by committing a task or by calling startGuide() with
// an ID.
class GuideTest : public PlayerTest {
protected:
  static GuideControl& guide() { return the<GuideControl>(); }

  // The flag has to be set before popPanel(), the call that sets the newcomer's guide going; the
  // first story is heard right after it.
  void enterAsNewcomer() {
    enterGame();
    guide().setNewcomer(true);
    the<AutoPopControl>().popPanel();
  }
  // Of the weapons' guide: the first step, which now lets other taps through.
  static void leaveOneFreeStep(uint32_t times) {
    vo::GuideStepCfgSet steps;
    vo::GuideStepCfg& step = *steps.add_guidestepcfg();
    // Copies the loaded row before Init() reads the new table, so changing the step doesn't touch
    // the row it came from.
    step = *the<GuideStepCfgMaster>().getSteps(kWeaponsGuide).front();
    step.set_isforced(0);
    // Sets how often the step must be done before it counts as finished.
    step.set_times(times);
    // The folder has to live until Init() has read the file, so it is declared here and not inside
    // a smaller scope.
    const kit::TemporaryFolder folder;
    folder.put("steps.cfg", steps.SerializeAsString());
    // A failing ASSERT leaves only this helper, not the test that called it. Callers run it before
    // startGuide(), so that the guide starts with the changed step.
    ASSERT_EQ(the<GuideStepCfgMaster>().Init((folder.path() / "steps.cfg").c_str()), 0);
  }
};

TEST_F(GuideTest, TheNewcomerIsLedFromTheFirstWordToTheFirstFight) {
  enterAsNewcomer();
  hearStory();
  game.run(0.5);
  game.savePicture("guide.png");
  // A forced step swallows taps beside its hole, so the settings must stay shut.
  game.tap("btn_18");
  EXPECT_FALSE(game.has("CSetPanel"));

  followGuide();  // to the mayor
  hearStory();
  followGuide();  // to Bolt
  hearStory();
  hearStory();
  followGuide();  // Bolt's task
  hearStory();
  // The step has no widget to point at right after the story. A key pressed too early would find
  // nothing, so this waits up to five seconds for one.
  ASSERT_TRUE(game.waitFor([] { return guide().getGuideNode(); }, 5));
  game.hit("Return");  // to the portal
  EXPECT_EQ(guide().getStepID(), 7u);
  followGuide();  // the first stage
  game.savePicture("guide_last.png");
  followGuide();
  EXPECT_FALSE(guide().isGuideDuring());
  EXPECT_THAT(game.log(), Contains("guide ================ end GuideID=2 StepID=8"));
  // Matches the beginning of the error line, so an error of whatever code fails the test.
  EXPECT_THAT(game.log(), Not(Contains(HasSubstr("guide ================ error"))));
  // The last step has to do what its button does as well: the request to start the stage goes out.
  waitForReply(vmsg::CMD_WAR_MAP_START);
}

TEST_F(GuideTest, NeitherAThumbOnThePadNorAWordOnTheWayCostsANewcomerHisGuide) {
  enterGame();
  // Finger 1 goes down before the guide starts and is lifted only at the end, so each step in
  // between has to work with a second finger.
  game.hold(1, eng::Point{120, 150});
  game.run(0.5);
  guide().setNewcomer(true);
  the<AutoPopControl>().popPanel();
  hearStory();
  followGuide();
  game.run(0.2);
  // Opens while the hero is still on his way to the mayor. Once it is answered the walk must go on
  // to the story and step 3.
  the<CommonDialog>().show("He stops to read this.");
  game.run(1);
  game.tap("CommonDialog/yes_btn");
  hearStory();  // the mayor's
  EXPECT_EQ(guide().getStepID(), 3u);
  game.lift(1);
}

TEST_F(GuideTest, AModulesGuideStartsWhenItHasFlownIn) {
  enterGame([](Role& role) {
    *role.mutable_task() = server::taskRecord(2, vmsg::TASK_COMMITTABLE);
    role.mutable_player()->set_level(10);
  });
  the<TaskControl>().sendCommitTaskRqst();
  ASSERT_TRUE(game.waitFor([&] { return game.has("func3"); }, 10));
  // Opened while the new module's picture is still up. The tap on the mask clears that first, and
  // only then does the dialog come into reach.
  the<CommonDialog>().show("What comes beneath it is read first.");
  game.run(0.5);
  game.tap("bg_mask");
  tapWhenInReach("CommonDialog/yes_btn");
  game.run(1);
  game.savePicture("guide_entry.png");
  // The guide must not start before both are gone, and it then still stands at its first step,
  // which followGuide() completes.
  EXPECT_EQ(guide().getGuideID(), kWeaponsGuide);
  followGuide();
  EXPECT_TRUE(game.has("entry_769"));
  EXPECT_EQ(guide().getStepID(), 2u);
}

TEST_F(GuideTest, TheQuickestTapOpensWhatItPointsAt) {
  enterGame([](Role& role) {
    *role.mutable_task() = server::taskRecord(3, vmsg::TASK_COMMITTABLE);
    role.mutable_player()->set_level(10);
  });
  the<TaskControl>().sendCommitTaskRqst();
  acceptNewModule();
  // The bar may still be unfolding.
  ASSERT_TRUE(game.waitFor([this] { return guideHole().has_value(); }, 10));
  // Taps the place and not the widget by name, so the hole must already lie over the button it
  // shows, even in its first frame.
  game.tap(guideHole()->middle());
  EXPECT_TRUE(game.has("RoleInfoPanel"));
  EXPECT_EQ(guide().getStepID(), 2u);
}

TEST_F(GuideTest, ATasksGuideStartsWithItsCommit) {
  enterOpenCity(
      [](Role& role) { *role.mutable_task() = server::taskRecord(22, vmsg::TASK_COMMITTABLE); });
  the<TaskControl>().sendCommitTaskRqst();
  hearStory();
  EXPECT_FALSE(guide().isGuideDuring());
  EXPECT_TRUE(game.has("entry_14"));
}

TEST_F(GuideTest, TheEliteGuideLeavesTheChoiceToFight) {
  // Empties the singleton's queue before entering, so nothing left in it can open ahead of the
  // level-up panel.
  the<AutoPopControl>().clear();
  enterGame([](server::Role& role) {
    *role.mutable_task() = server::taskRecord(21, vmsg::TASK_COMMITTABLE);
    role.mutable_player()->set_level(17);
    // One point short of what level 17 needs, so the experience from the task raises the level and
    // opens the panel.
    role.mutable_player()->set_exp(the<ExpCfgMaster>().getExpCfgByID(17)->exp() - 1);
    role.mutable_player()->set_newestwarmapid(27);
  });
  the<TaskControl>().sendCommitTaskRqst();
  tapWhenInReach("LevelUpPanel/ok_btn");  // the guide waits until it is read
  hearStory();
  for (int step = 0; step < 3; ++step) followGuide();
  game.run(1);
  // The guide points at the button to fight, but the player closes the panel instead. Six seconds
  // later the guide must have given up, and the panel must not have come back.
  EXPECT_TRUE(the<GuideControl>().isGuideNode(game.find("EliteWarEntryPanel/enter_btn")));
  game.tap("EliteWarEntryPanel/close_btn");
  game.run(6);
  EXPECT_FALSE(game.has("EliteWarEntryPanel"));
  EXPECT_FALSE(the<GuideControl>().isGuideDuring());
}

TEST_F(GuideTest, EnterFollowsItToTheEnd) {
  enterOpenCity([](Role& role) { setItems(role, kBolt, 3); });
  guide().startGuide(kWeaponsGuide);
  // Presses Return at each poll, also while a step is still waiting for its widget, so such early
  // presses must neither skip a step nor stop the guide.
  const auto hasEnded = [&] {
    game.hit("Return");
    return !guide().isGuideDuring();
  };
  EXPECT_TRUE(game.waitFor(hasEnded, 30));
  EXPECT_THAT(game.log(), Contains("guide ================ end GuideID=3 StepID=9"));
}

TEST_F(GuideTest, AFreeStepLetsOtherTapsThroughAndCountsItsOwn) {
  enterOpenCity();
  // The step has to be done twice. Opening and closing the settings in between doesn't count, the
  // first followGuide() leaves the guide running, and the second ends it, as the table holds no
  // other step.
  leaveOneFreeStep(2);
  guide().startGuide(kWeaponsGuide);
  openEntry(ENTRY_SETTINGS);
  game.tap("CSetPanel/close_btn");
  followGuide();
  EXPECT_TRUE(guide().isGuideDuring());
  game.tap(eng::Point{40, 40});  // closes the group
  followGuide();
  EXPECT_FALSE(guide().isGuideDuring());
}

TEST_F(GuideTest, AWidgetThatNeverComesEndsTheGuide) {
  enterGame();  // the weapons are still closed
  guide().startGuide(kWeaponsGuide);
  game.run(1);
  // A guide that is still looking for its widget must not block a dialog.
  the<CommonDialog>().show("What it asks can be answered at once.");
  game.run(0.5);
  game.tap("CommonDialog/yes_btn");
  EXPECT_FALSE(the<CommonDialog>().isOpen());
  // About 5.5 seconds after the start the guide still waits, and two seconds later it has given up
  // with code 6. After that the taps go where they are aimed again.
  game.run(4);
  EXPECT_TRUE(guide().isGuideDuring());
  game.run(2);
  EXPECT_THAT(game.log(), Contains("guide ================ error code=6"));
  openEntry(ENTRY_SETTINGS);
  EXPECT_TRUE(game.has("CSetPanel"));
}

TEST_F(GuideTest, AFreeStepWaitsForItsWidgetWithoutLimit) {
  enterGame();  // the weapons are still closed
  leaveOneFreeStep(1);
  guide().startGuide(kWeaponsGuide);
  // Far longer than the forced step above is given before it ends with an error.
  game.run(15);
  EXPECT_TRUE(guide().isGuideDuring());
}

TEST_F(GuideTest, TheGuideStepsAsideForAPanelOverItsWidget) {
  enterOpenCity();
  guide().startGuide(kWeaponsGuide);
  the<SetSysControl>().getSetPanel().open();
  // Ten seconds would exhaust a forced step's wait, so the time under a covering panel must not
  // count. Once the panel is closed, the same step can be followed.
  game.run(10);
  game.tap("CSetPanel/close_btn");
  followGuide();
  EXPECT_EQ(guide().getStepID(), 2u);
}

TEST_F(GuideTest, ALinkLostInTheMiddleOfAStoryLeavesThePlayerFree) {
  enterAsNewcomer();
  hearStory();
  followGuide();
  ASSERT_TRUE(game.waitFor([&] { return game.has("dialog_layout"); }, 20));
  // The link goes while the story is open, so what its end requests can't be answered until
  // reconnect(). The guide must be over by then instead of waiting for that answer.
  cutLink();
  hearStory();
  reconnect();
  settle();
  EXPECT_FALSE(guide().isGuideDuring());
  const vmsg::CSTask taken = storedRole().task();
  EXPECT_EQ(taken.taskstat(), vmsg::TASK_COMMITTABLE);  // the story's request was only late

  // Without a guide the player goes on by the task display, and the stored task must move to the
  // next ID.
  game.tap("task_trace_layout");
  hearStory();
  settle();
  EXPECT_EQ(storedRole().task().taskid(), taken.taskid() + 1);
}

TEST_F(GuideTest, OnlyTheHoleLetsTouchesThrough) {
  const auto view = eng::make<GuideView>();
  // hitTest() returning true means that the view keeps the touch. Before a hole is shown it keeps
  // them all.
  EXPECT_TRUE(view->hitTest({150, 150}));
  view->show({100, 100, 100, 100}, "circle");
  // The hole reaches from 100 to 200, with its middle at 150. (200, 150) lies on the circle's edge
  // and passes, while (195, 195) is about 64 from the middle, beyond the radius of 50, and is
  // kept.
  EXPECT_FALSE(view->hitTest({200, 150}));
  EXPECT_TRUE(view->hitTest({195, 195}));
  view->hide();
  view->show({100, 100, 100, 100}, "rect");
  // The same corner point lies inside the rectangle and passes, but x = 201 is one past its edge
  // and is kept.
  EXPECT_FALSE(view->hitTest({195, 195}));
  EXPECT_TRUE(view->hitTest({201, 150}));
  view->forced(false);
  // Once the view isn't forced, the point it has just kept passes as well.
  EXPECT_FALSE(view->hitTest({201, 150}));
}

}  // namespace
