// Tasks with their stories and their panel, and what the city shows by itself afterwards.
#include "Classes/CfgDescCpp/TaskCfg.pb.h"
#include "Classes/CfgMaster/ExpCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/login/LoginScene.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/plot/PlotControl.h"
#include "Classes/game/setting/CSetPanel.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/platform/ChannelInf.h"
#include "Classes/platform/local/LocalChannel.h"
#include "server/Clock.h"
#include "server/roles/Awards.h"
#include "server/roles/Progress.h"
#include "tests/player/Belongings.h"
#include "tests/player/PlayerTest.h"
#include "tests/player/Requests.h"

using server::Role;

namespace {

// The fixture sets a task and a level in the role that the server holds, enters the city with
// them, and reads back what the client made of it. The game logic is reached through `the<...>()`,
// while taps and texts go through `game`.
class TaskTest : public PlayerTest {
protected:
  // The queue of pop-ups is emptied before the city is entered, so that no panel left in it opens
  // over the widgets a test wants to tap. Task and level are set together and nothing here checks
  // that they fit, which lets a test start with a level too low for its task.
  void enterWithTask(uint32_t id, vmsg::TASK_STAT state, uint32_t level) {
    the<AutoPopControl>().clear();
    enterGame([=](Role& role) {
      *role.mutable_task() = server::taskRecord(id, state);
      role.mutable_player()->set_level(level);
    });
  }
  // This hands out a reference to the control's own task. A test that wants to compare two moments
  // has to take a copy first.
  static const vmsg::CSTask& task() { return the<TaskControl>().getCurTask(); }
  // Waits for a widget that appears by itself, with a limit of 10. It returns false when the limit
  // is over, so callers assert on it before they touch the widget.
  bool comes(const char* widget) {
    return game.waitFor([=, this] { return game.has(widget); }, 10);
  }
};

TEST_F(TaskTest, ATaskIsReceivedWithItsStory) {
  enterGame();
  EXPECT_EQ(game.textOf("task_name_txt"), "Meet the Mechanic");
  EXPECT_EQ(game.textOf("task_desc_txt"), "Bolt");
  game.tap("task_trace_layout");
  ASSERT_TRUE(comes("dialog_layout"));
  game.run(3);
  EXPECT_EQ(game.textOf("role_name_txt"), "Mayor Plum");
  // Only the end of the words is compared, so this holds once the sentence has been written out to
  // its last letter.
  EXPECT_THAT(game.textOf("words_txt"), testing::EndsWith("loud pistol."));
  game.savePicture("city_story.png");
  game.tap("dialog_layout");
  game.run(1);
  EXPECT_EQ(game.textOf("role_name_txt"), "Max");
  game.savePicture("city_story_hero.png");

  // Taps while it slides out do nothing.
  for (int i = 0; i < 5; ++i) game.tap("dialog_layout");
  waitForReply(vmsg::CMD_TASK_RECEIVE);
  // The taps go on after the last line of the story, yet the task may be asked for only once.
  EXPECT_EQ(timesSent(vmsg::CMD_TASK_RECEIVE), 1);
  // This first task has nothing to be done in between: once received it can be committed at once.
  EXPECT_EQ(task().taskstat(), vmsg::TASK_COMMITTABLE);
}

TEST_F(TaskTest, ACommitBringsTheNewLevelAndThenTheModule) {
  enterWithTask(4, vmsg::TASK_COMMITTABLE, 3);
  // The experience is raised after the city was entered and before the commit, so that the task's
  // own award is what carries the player over the edge to the next level.
  changeRole([](Role& role) { role.mutable_player()->set_exp(460); });
  game.tap("task_trace_layout");
  hearStory();
  ASSERT_TRUE(comes("LevelUpPanel"));
  game.run(3);
  // The mask belongs to the new module, which has to wait until the panel of the new level is
  // closed.
  EXPECT_FALSE(game.has("bg_mask"));
  EXPECT_EQ(game.textOf("hp_val_txt"), std::to_string(the<UserObj>().info.HP));
  game.savePicture("city_level_up.png");
  game.tap("ok_btn");

  ASSERT_TRUE(comes("func770"));
  game.run(0.5);
  game.savePicture("city_new_module.png");
  // The tap accepts the module. Only after its flight is the mask gone and the entry in its place
  // in the city.
  game.tap("func770");
  game.run(3);
  EXPECT_FALSE(game.has("bg_mask"));
  EXPECT_TRUE(game.has("entry_3"));
}

// The stages are given to the player, and the modules' guides are left to their features' tests.
TEST_F(TaskTest, TheTasksLeadThroughBothTownsUntilAllIsDone) {
  enterWithTask(1, vmsg::TASK_RECEIVABLE, 30);
  // The loop ends when the current task has no row in the table any more. Each pass has to change
  // the task, and the assertion at its end stops a chain that is stuck from running for ever.
  while (const auto* const row = the<TaskControl>().getCurTaskCfg()) {
    // A copy, for `task()` gives a reference, and the comparison below would otherwise hold the
    // task against itself.
    const vmsg::CSTask before = task();
    if (before.taskstat() == vmsg::TASK_IN_PROGRESS) {
      // No fight takes place: the server's role is given the very stage that the row names as its
      // target, and that makes the task committable.
      changeRole(
          [&](Role& role) { role.mutable_player()->set_newestwarmapid(row->tasktarget().r1()); });
    } else {
      // A story may have started by itself after the pass before. A tap on the trace is needed
      // only when none is showing.
      if (!the<PlotControl>().isShowing()) game.tap("task_trace_layout");
      hearStory();
      game.run(3);
    }
    // A module may be in flight already or still wait for its turn. Both have to be accepted here,
    // or the mask would catch the taps of the next pass.
    if (game.has("bg_mask") || !the<CityControl>().getOpenModules().empty()) acceptNewModule();
    game.run(1);
    if (the<GuideControl>().isStoryStep()) hearStory();
    // Guide, pop-ups and open panels are all put away, so that the next pass begins in a bare city
    // whatever this task has set going.
    the<GuideControl>().endGuide();
    the<AutoPopControl>().clear();
    BaseScene::running()->cleanUI();
    // The serialized bytes take in the whole message, so a change of the state alone counts as a
    // step, as does a new id.
    ASSERT_NE(task().SerializeAsString(), before.SerializeAsString()) << before.taskid();
  }
  EXPECT_EQ(game.textOf("task_name_txt"), "No story task");
}

TEST_F(TaskTest, StagesOpenWhenTheirTaskIsReceived) {
  enterGame();
  // The stage depends on the state as well as on the task: task 3 gives stage 1 while it can be
  // received and stage 2 once it is in progress.
  const struct {
    uint32_t task;
    vmsg::TASK_STAT state;
    unsigned stage;
  } cases[] = {
      {1, vmsg::TASK_COMMITTABLE, 0},  {3, vmsg::TASK_RECEIVABLE, 1},
      {3, vmsg::TASK_IN_PROGRESS, 2},  {5, vmsg::TASK_COMMITTABLE, 3},
      {99, vmsg::TASK_RECEIVABLE, 30},
  };
  for (const auto& [id, state, stage] : cases) {
    // The record goes straight into the control as if the server had sent it, so the cases need no
    // role that fits them.
    the<TaskControl>().onTask(server::taskRecord(id, state));
    EXPECT_EQ(the<TaskControl>().getMaxOpenWarID(), stage) << id;
  }
}

TEST_F(TaskTest, TheNextTaskSeesTheLevelThatTheLastOneBrought) {
  enterWithTask(23, vmsg::TASK_COMMITTABLE, 18);
  const uint32_t needed = the<ExpCfgMaster>().getExpCfgByID(18)->exp();
  // One point short of what level 18 needs, so that any experience from the commit brings level
  // 19. The sum is read from the table and the test follows when the table changes.
  changeRole([=](Role& role) { role.mutable_player()->set_exp(needed - 1); });
  game.tap("task_trace_layout");
  hearStory();
  ASSERT_TRUE(comes("LevelUpPanel"));
  game.run(3);
  EXPECT_EQ(the<UserObj>().info.level, 19);
  // Either prompt would mean that the next task was judged by level 18, before the new level had
  // arrived.
  EXPECT_FALSE(the<CommonDialog>().isOpen() || game.has("LevelNotEnoughPanel"));
  EXPECT_FALSE(the<PlotControl>().isShowing()) << "over the new level";
  game.tap("LevelUpPanel/ok_btn");
  // The story of the next task was only held back by the panel and must follow without another
  // tap.
  EXPECT_TRUE(game.waitFor([] { return the<PlotControl>().isShowing(); }, 5));
}

TEST_F(TaskTest, AwardsAreThoseOfTheLevelThatAClaimBrings) {
  enterWithTask(6, vmsg::TASK_RECEIVABLE, 10);  // a range of levels ends there
  // Level 10 is the last of its range, so the claim moves the player to 11 and into other awards.
  // One point is left missing for the claim to bring.
  const uint32_t needed = the<ExpCfgMaster>().getExpCfgByID(10)->exp();
  changeRole([=](Role& role) {
    role.mutable_player()->set_exp(needed - 1);
    server::count(role, vmsg::DAILY_TARGET_STAGE, 3);
  });
  // Collects the award text of each row from top to bottom. The list is looked up anew at each
  // call, because the panel is closed and opened between the two calls.
  const auto awards = [this] {
    std::vector<std::string> shown;
    for (const auto& row : dynamic_cast<eng::ui::ListView&>(*game.find("daily_task_list")).items())
      shown.push_back(row->get<eng::ui::Label>("award_val_txt").text());
    return shown;
  };
  openEntry(ENTRY_TASKS);
  settle();
  game.tap(*dynamic_cast<eng::ui::ListView&>(*game.find("daily_task_list")).item(0));
  ASSERT_TRUE(comes("LevelUpPanel"));
  settle();
  // These are the texts of the panel that was open while the level rose. The reopened panel is
  // filled at the new level, so both agree only if the open one was brought up to date.
  const std::vector<std::string> held = awards();
  game.tap("LevelUpPanel/ok_btn");
  game.run(1);
  game.tap("TaskPanel/back_btn");
  openEntry(ENTRY_TASKS);
  settle();
  EXPECT_EQ(held, awards());
}

TEST_F(TaskTest, ATaskAboveThePlayersLevelSaysSo) {
  enterWithTask(9, vmsg::TASK_RECEIVABLE, 2);
  game.tap("task_trace_layout");
  // The prompt has to be there right after the tap, without any waiting.
  EXPECT_TRUE(game.has("LevelNotEnoughPanel"));
  game.savePicture("prompt_level.png");
}

TEST_F(TaskTest, NeitherARefusalNorALostLinkBlocksTheTask) {
  enterWithTask(4, vmsg::TASK_RECEIVABLE, 1);
  the<TaskControl>().sendRecvTaskRqst();
  waitForRefusal(vmsg::CMD_TASK_RECEIVE);
  the<CommonDialog>().close();
  changeRole([](Role& role) { role.mutable_player()->set_level(2); });
  game.tap("ok_btn");

  // The link is cut before any reply is waited for. A client that still held this request as
  // pending would swallow the next one, and the task would never get to be in progress.
  the<TaskControl>().sendRecvTaskRqst();
  cutLink();
  reconnect();
  the<TaskControl>().sendRecvTaskRqst();
  settle();
  EXPECT_EQ(task().taskstat(), vmsg::TASK_IN_PROGRESS);
}

TEST_F(TaskTest, APlayerWhoLeavesDuringAFlyInFindsTheCityFreeAgain) {
  enterWithTask(10, vmsg::TASK_COMMITTABLE, 10);
  the<TaskControl>().sendCommitTaskRqst();
  ASSERT_TRUE(comes("func17"));
  // The login data has to be in place before the logout, since `logIn()` comes after it and needs
  // an account to enter with.
  localChannel().loginInfo = R"({"channel":"local","uid":"Max"})";
  ChannelInf::Logout();  // by the platform
  waitForScene(LoginScene::kSceneID);
  logIn();
  ASSERT_TRUE(comes("entry_17"));
  game.run(2);
  // Leaving by hand needs a city that takes taps, so this also shows that no mask of the broken
  // flight was left behind.
  logOut(the<UserObj>().info.uin);
}

TEST_F(TaskTest, AStoryThatNoTableHasEndsAtOnce) {
  enterGame();
  // The complaint has to be announced before the story is asked for.
  expectComplaint("StoryID=999");
  the<PlotControl>().setStoryID(999);
  the<PlotControl>().showDialog();
  EXPECT_FALSE(the<PlotControl>().isShowing());
}

TEST_F(TaskTest, WhatIsFinishedStandsOnTopAndIsClaimedByATap) {
  enterWithTask(6, vmsg::TASK_RECEIVABLE, 7);
  changeRole([](Role& role) {
    server::count(role, vmsg::DAILY_TARGET_STAGE, 2);
    server::count(role, vmsg::DAILY_TARGET_LOTTERY, 3);
  });
  openEntry(ENTRY_TASKS);
  settle();
  // The list is kept by reference across the claim, so the checks that follow see the same widget
  // lose its row.
  const auto& days = dynamic_cast<eng::ui::ListView&>(*game.find("daily_task_list"));
  const auto textIn = [](eng::ui::Widget* row, const char* label) {
    return row->get<eng::ui::Label>(label).text();
  };
  EXPECT_EQ(days.items().size(), 5u);  // the others need modules that are closed, or a stage
  EXPECT_EQ(textIn(days.item(0), "progress_val_txt"), "1/1");
  EXPECT_EQ(textIn(days.item(1), "progress_val_txt"), "2/3");
  game.savePicture("tasks_daily.png");

  const uint32_t gold = the<UserObj>().info.gold;
  game.tap(*days.item(0));
  waitForReply(vmsg::CMD_TASK_COMMIT_DAILY);
  EXPECT_GT(the<UserObj>().info.gold, gold);
  // A claimed row leaves the list at once, and five rows become four.
  EXPECT_EQ(days.items().size(), 4u);

  game.run(3);
  game.tap("milestone_tab_btn");
  game.savePicture("tasks_milestones.png");
  const auto& milestones = dynamic_cast<eng::ui::ListView&>(*game.find("milestone_list"));
  game.tap(*milestones.item(0));
  waitForReply(vmsg::CMD_TASK_COMMIT_MILESTONE);
  // The claimed milestone has made room, and the one now on top is still unfinished.
  EXPECT_EQ(textIn(milestones.item(0), "progress_val_txt"), "70%");

  game.run(3);
  game.tap("task_tab_btn");
  EXPECT_EQ(game.textOf("recv_npc_txt"), "Bolt");
  game.savePicture("tasks_main.png");
  game.tap("trace_btn");
  EXPECT_TRUE(comes("dialog_layout"));
}

TEST_F(TaskTest, TheDailyAwardsComeUnaskedAndKeepTheirEntryUntilClaimed) {
  enterGame([](Role& role) {
    // Two awards are due at once, the VIP gift and that of a month card with nine days left, so
    // that the panel has to show one after the other.
    role.mutable_player()->set_viplv(1);
    role.mutable_player()->mutable_monthcardinfo()->set_endtime(
        static_cast<int32_t>(server::now() + 9 * server::kSecondsOfDay));
  });
  ASSERT_TRUE(comes("GetAwardPanel"));
  EXPECT_EQ(game.textOf("award_desc_txt"), "VIP gift");
  game.savePicture("city_daily_award.png");
  game.tap("get_btn");
  settle();
  EXPECT_EQ(game.textOf("award_desc_txt"), "Month card");
  // The second award is closed without being claimed, and this is what the entry is kept for.
  game.tap("GetAwardPanel/close_btn");
  settle();
  // The five cards are counted in the stored role, which shows that the gift was booked by the
  // server and not only shown.
  EXPECT_EQ(server::held(storedRole(), vmsg::THING_ITEM, vmsg::ITEM_ID_SWEEP_CARD), 5u);

  const uint32_t gold = the<UserObj>().info.gold;
  openEntry(ENTRY_DAILY_AWARD);
  game.tap("get_btn");
  settle();
  EXPECT_EQ(the<UserObj>().info.gold, gold + 100);
  EXPECT_FALSE(game.has("entry_27"));
}

TEST_F(TaskTest, AnAwardThatFindsNoRoomKeepsItsEntry) {
  enterGame([](Role& role) {
    role.mutable_player()->set_viplv(1);
    // With a full bag the server has to refuse the gift.
    fillBag(role);
  });
  ASSERT_TRUE(comes("GetAwardPanel"));
  // Upon which the city looks at its entries anew, while the panel shows the last award.
  accepted(otherPlayer("Ann"), asks::whisper(the<UserObj>().info.uin, "Hello!"));
  settle();
  game.tap("get_btn");
  waitForRefusal(vmsg::CMD_PLAYER_GET_VIP_DAILY_AWARD);
  game.tap("CommonDialog/yes_btn");
  EXPECT_TRUE(game.has("entry_27"));
}

TEST_F(TaskTest, PopUpsComeOneAfterTheOtherAndDeadOnesAreSkipped) {
  enterOpenCity();
  const auto first = eng::make<CSetPanel>(), second = eng::make<CSetPanel>();
  AutoPopControl& popUps = the<AutoPopControl>();
  popUps.addPopPanel(first);
  // Nobody but the queue knows this panel. It is gone as soon as the call is over, because the
  // queue does not keep its panels alive, while `first` and `second` are held by the test.
  popUps.addPopPanel(eng::make<CSetPanel>());
  popUps.addPopPanel(second);
  popUps.popPanel();
  game.run(1);
  // Asking again while the first panel is open must not bring the second.
  popUps.popPanel();
  EXPECT_TRUE(first->isOpen());
  EXPECT_FALSE(second->isOpen());

  // Closing the first panel is enough: the queue goes on by itself, passes over the dead one and
  // opens the second.
  BaseScene::running()->cleanUI();
  game.run(1);
  EXPECT_TRUE(second->isOpen());
}

TEST_F(TaskTest, ADefeatBringsAdviceOnceAndThenTheMap) {
  enterWithTask(3, vmsg::TASK_IN_PROGRESS, 3);
  the<CFightControl>().setLastFightFailed(true);
  the<CFightControl>().setWarMapFight(true);
  the<CityControl>().popAfterFight();
  // The second call finds the same defeat. The advice may still come only once, so a single tap on
  // its close button has to lead to the map.
  the<CityControl>().popAfterFight();
  ASSERT_TRUE(comes("BeStrongerPanel"));
  game.tap("BeStrongerPanel/close_btn");
  EXPECT_TRUE(comes("WarMapPanel"));
  EXPECT_FALSE(the<CFightControl>().isLastFightFailed());
}

}  // namespace
