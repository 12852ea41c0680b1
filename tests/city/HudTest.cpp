// The city's screen: its numbers, entries, marks and notices, and the settings behind it.
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/manual/ManualControl.h"
#include "Classes/game/task/TaskControl.h"
#include "engine/app/View.h"
#include "engine/ui/Pointer.h"
#include "server/roles/Progress.h"
#include "tests/player/PlayerTest.h"

using server::Role;

namespace {

// Takes over PlayerTest's constructors so that the fixtures below can run the same checks on a
// screen of another size. Its helpers push notices straight into NotificationControl, without a
// server message.
class HudTest : public PlayerTest {
protected:
  using PlayerTest::PlayerTest;

  // A notice is counted by entry and tag together. Pushing the number 0 takes that tag's count
  // back without touching the entry's other tags.
  static void notify(unsigned entryID, unsigned tag, unsigned number) {
    the<NotificationControl>().pushNotification(entryID, tag, number);
  }
  // The glow is found as a direct child with this tag, so the number has to match the one the
  // client gives it.
  bool glows(const std::string& button) {
    constexpr int kGlowTag = 121;
    return game.find(button)->childByTag(kGlowTag) != nullptr;
  }
  // The player gets long numbers and waiting notices, so that the widest texts and the marks are
  // on the screen when the places are checked.
  void lookAtEverything(const std::string& picture) {
    enterOpenCity([](Role& role) {
      role.mutable_player()->set_coin(1234567890);
      role.mutable_player()->set_exp(5200);
      role.mutable_player()->set_remainmanual(15);
      role.mutable_player()->set_newestwarmapid(30);
      role.mutable_gold()->set_gold(2480);
      role.mutable_task()->set_taskid(22);
    });
    notify(ENTRY_MAIL, 1, 1);
    notify(ENTRY_FRIENDS, 1, 1);
    game.savePicture(picture + "_folded.png");
    // The entries are part of the bar and exist only once it has unfolded, so the boxes are
    // measured after the two seconds this takes.
    game.tap("unfold_btn");
    game.run(2);
    game.savePicture(picture + ".png");
    for (const char* const part : {"head_layout", "resource_layout", "exp_layout", "entry_1",
                                   "entry_8", "entry_9", "task_trace_layout", "notify_btn"}) {
      const eng::Rect box = game.find(part)->worldRect();
      const eng::Rect screen = eng::view().visibleRect();
      // Two opposite corners inside the visible area are enough to prove that an upright box is
      // wholly inside.
      EXPECT_TRUE(screen.contains(box.corner()) && screen.contains({box.right(), box.top()}))
          << part;
    }
    // Lying on the screen isn't enough for the money bar: it must also keep to the right edge,
    // within 4 units, whatever the screen's shape.
    EXPECT_NEAR(game.find("resource_layout")->worldRect().right(),
                eng::view().visibleRect().right(), 4);
  }
};

// A ratio of 20:9, where the screen is much wider than high.
struct WideHudTest : HudTest {
  WideHudTest() : HudTest({2400, 1080}) {}
};
// A ratio of 4:3, where parts side by side have the least room.
struct TallHudTest : HudTest {
  TallHudTest() : HudTest({1024, 768}) {}
};

TEST_F(HudTest, AllPartsAreOnTheScreen) { lookAtEverything("city_hud"); }
TEST_F(WideHudTest, AllPartsAreOnTheScreen) { lookAtEverything("city_hud_wide"); }
TEST_F(TallHudTest, AllPartsAreOnTheScreen) { lookAtEverything("city_hud_tall"); }

TEST_F(HudTest, ThePowerIsShownAlsoWhenItComesAfterTheScreen) {
  enterGame();
  // Puts the power back to 0, as if the screen had been built before the answer came.
  the<UserObj>().updateFightPower(0);
  the<CityControl>().updateFightPower();
  // The number is the last child of its placeholder. The pointer is kept across the reply, so the
  // text has to change in this same widget; one built anew would leave the pointer dangling.
  const auto* const power =
      dynamic_cast<ImageNumber*>(&*game.find("text_fight_power_img")->children().back());
  ASSERT_TRUE(power);
  EXPECT_EQ(power->text(), "0");
  the<LoginControl>().getProxy().sendQueryPlayerDetailInfoRqst();
  waitForReply(vmsg::CMD_PLAYER_QUERY_DETAIL);
  // Without this, the comparison below would also hold if the power had stayed at 0.
  EXPECT_GT(the<UserObj>().info.fightPower, 0u);
  EXPECT_EQ(power->text(), std::to_string(the<UserObj>().info.fightPower));
}

TEST_F(HudTest, EntriesOpenWhenTheirTaskIsCommitted) {
  enterGame([](Role& role) {
    role.mutable_task()->set_taskid(4);
    role.mutable_task()->set_taskstat(vmsg::TASK_COMMITTABLE);
  });
  // Task 4 can be committed but isn't yet, so the modules up to task 3 are open. A group is open
  // as soon as one of its entries is, and an unknown ID such as 99 counts as closed.
  const struct {
    unsigned entryID;
    bool isOpen;
  } cases[] = {
      {ENTRY_EQUIPMENT, true},      // task 3
      {ENTRY_LOTTERY, false},       // task 5 is still to come
      {ENTRY_WEAPONS_GROUP, true},  // by one of its two entries
      {ENTRY_WEAPON_ARRAY, false},  // task 4 is done, but not committed
      {ENTRY_GROWTH_GROUP, false},  // by none
      {ENTRY_TASKS, true},          // has no module
      {ENTRY_DAILY_ACTS_HINT, false},
      {ENTRY_DAILY_AWARD, false},
      {99, false},
  };
  for (const auto& [entryID, isOpen] : cases)
    EXPECT_EQ(the<EntryControl>().isEntryOpen(entryID), isOpen) << entryID;
  EXPECT_FALSE(game.has("entry_10"));
}

TEST_F(HudTest, TheBarUnfoldsToEachGroupAndFoldsAgain) {
  enterOpenCity([](Role& role) { role.mutable_player()->set_newestwarmapid(30); });
  EXPECT_FALSE(game.has("entry_1"));
  // Each ID belongs to a different group; groupOfEntry() finds the button to press, and the entry
  // must then be on the screen.
  for (const unsigned last :
       {ENTRY_WEAPON_ARRAY, ENTRY_GENES, ENTRY_GUILD, ENTRY_OUTSKIRTS, ENTRY_FRAGMENTS}) {
    openEntry(groupOfEntry(last));
    EXPECT_TRUE(game.has("entry_" + std::to_string(last)));
    game.savePicture("city_group_" + std::to_string(groupOfEntry(last)) + ".png");
    // A tap beside the group closes it, which the next round needs before it opens another.
    game.tap(eng::Point{40, 40});
    EXPECT_FALSE(game.has("sub_entry_panel"));
  }
  game.tap("fold_btn");
  game.run(2);
  EXPECT_FALSE(game.has("entry_1"));
}

TEST_F(HudTest, ABarThatFoldsWhileHeLeavesTheAreaIsFoldedInTheNext) {
  enterOpenCity();
  game.tap("unfold_btn");
  game.run(2);
  // No frames are run between this tap and the change of scene, so the folding is cut off halfway.
  // The next scene must begin with a bar that is folded, not stuck in between.
  game.tap("fold_btn");
  constexpr unsigned kNextArea = 1002;
  SceneManager::sharedSceneManager().enterScene(kNextArea);
  waitForScene(kNextArea);
  EXPECT_FALSE(game.has("entry_1"));
  game.tap("unfold_btn");
  game.run(2);
  // Being there isn't enough: the entry has to be where a finger can reach it, or the unfolding
  // has gone wrong.
  EXPECT_TRUE(eng::ui::isInReach(*game.find("entry_1")));
}

// The pair holds the task to commit and whether the bar must be unfolded afterwards.
class FlyInTest : public HudTest, public testing::WithParamInterface<std::pair<uint32_t, bool>> {};

TEST_P(FlyInTest, UnfoldsTheBarUnlessTheModuleStandsForItself) {
  const uint32_t task = GetParam().first;
  enterGame([task](Role& role) {
    *role.mutable_task() = server::taskRecord(task, vmsg::TASK_COMMITTABLE);
  });
  the<TaskControl>().sendCommitTaskRqst();
  acceptNewModule();
  game.run(2);
  // entry_1 is present only while the bar is unfolded, so it serves as the sign of that.
  EXPECT_EQ(game.has("entry_1"), GetParam().second);
}

constexpr uint32_t kOpensEvents = 10, kOpensDungeons = 12;
INSTANTIATE_TEST_SUITE_P(Task, FlyInTest,
                         testing::Values(std::pair(kOpensEvents, false),
                                         std::pair(kOpensDungeons, true)));

TEST_F(HudTest, AMarkStaysWhileAnythingWaitsBehindIt) {
  enterOpenCity();
  notify(ENTRY_WEAPON_LIB, 1, 1);
  notify(ENTRY_WEAPON_LIB, 2, 1);
  // Tag 1 is done but tag 2 still waits, so both the group's button and the entry inside it keep
  // their glow. The neighbouring entry must have none.
  notify(ENTRY_WEAPON_LIB, 1, 0);
  EXPECT_TRUE(glows("entry_3"));
  openEntry(ENTRY_WEAPONS_GROUP);
  EXPECT_TRUE(glows("entry_769"));
  EXPECT_FALSE(glows("entry_770"));

  // With the last tag gone, the glow must leave both places, also while the group is open.
  notify(ENTRY_WEAPON_LIB, 2, 0);
  EXPECT_FALSE(glows("entry_3"));
  EXPECT_FALSE(glows("entry_769"));
}

TEST_F(HudTest, ANoticeThatIsTurnedDownRestsForAMinute) {
  enterOpenCity();
  // Clears what entering the city has left waiting, so that the notice pushed next is the one the
  // button shows.
  forgetNotices();
  notify(ENTRY_DAILY_ACTS, 1, 1);
  game.tap("notify_btn");
  EXPECT_EQ(game.textOf("notification_txt"), "Free stamina! Come and get it.");
  game.savePicture("city_notice.png");
  game.tap("NotificationPanel/close_btn");
  // Pushing the same notice again must not break its rest.
  notify(ENTRY_DAILY_ACTS, 1, 1);
  // There may be no front notice at all, so the pointer is checked before its entry is compared.
  const auto waits = [] {
    const auto* const front = the<NotificationControl>().getFrontNotification(2);
    return front && front->entryID == ENTRY_DAILY_ACTS;
  };
  EXPECT_FALSE(waits());
  // One second more than the minute, so the check doesn't sit on the boundary.
  advance(61);
  EXPECT_TRUE(waits());
}

TEST_F(HudTest, FollowingANoticeLeavesTheNextOneWaiting) {
  enterOpenCity();
  forgetNotices();
  EXPECT_FALSE(game.has("notify_btn"));
  notify(ENTRY_DAILY_ACTS, 1, 1);
  notify(ENTRY_ARENA, 2, 1);
  game.tap("notify_btn");
  game.tap("goto_btn");
  // Only the notice that was followed is used up. The button stays for the second one, which moves
  // to the front.
  EXPECT_TRUE(game.has("notify_btn"));
  EXPECT_EQ(the<NotificationControl>().getFrontNotification(2)->entryID, ENTRY_ARENA);
}

TEST_F(HudTest, ANoticeWithWordsOfItsOwnLeadsToThePortal) {
  enterOpenCity();
  forgetNotices();
  // No entry is named, so there is no panel to open; following it sends the hero walking instead,
  // and the button disappears with the only notice.
  the<NotificationControl>().pushNotification(
      {.remindWay = NotificationControl::BY_NOTICE, .words = "They are at the gate!"});
  game.tap("notify_btn");
  EXPECT_EQ(game.textOf("notification_txt"), "They are at the gate!");
  game.tap("goto_btn");
  EXPECT_TRUE(the<CityControl>().isHeroMoving());
  EXPECT_FALSE(game.has("notify_btn"));
}

TEST_F(HudTest, StaminaCountsDownAndCanBeBought) {
  enterGame([](Role& role) {
    role.mutable_player()->set_remainmanual(40);
    role.mutable_gold()->set_gold(500);
  });
  const std::string before = game.textOf("manual_timer_txt");
  game.run(2);
  // Compares texts, not numbers, which works because a countdown with leading zeros sorts like the
  // time it shows.
  EXPECT_LT(game.textOf("manual_timer_txt"), before);
  // Moves the clock without running frames, so the client has to work from the time itself and not
  // from frames it has counted. With the seconds run before and after, one point comes due: 40
  // becomes 41.
  advance(340);  // all but the last seconds, without a frame
  // Drops the messages recorded so far, so the count below covers only the moment the timer runs
  // out. One query must go out then, not one for each frame at zero.
  game.forget();
  game.run(20);
  EXPECT_EQ(game.textOf("manual_val_txt"), "41/100");
  EXPECT_EQ(timesSent(vmsg::CMD_PLAYER_QUERY_MANUAL), 1);

  game.tap("manual_add_btn");
  game.tap("yes_btn");
  waitForReply(vmsg::CMD_PLAYER_BUY_MANUAL);
  EXPECT_GT(the<UserObj>().info.manual, 41);
  // The label must show what the server has stored after the purchase, not a price worked out by
  // the client.
  EXPECT_EQ(game.textOf("gold_val_txt"), std::to_string(storedRole().gold().gold()));

  // At the full 100 there is nothing to wait for or to buy, so the timer gives way to a word and
  // the button is switched off.
  changeRole([](Role& role) { role.mutable_player()->set_remainmanual(100); });
  EXPECT_EQ(game.textOf("manual_timer_txt"), "MAX");
  EXPECT_FALSE(game.find("manual_add_btn")->isTouchEnabled());
}

TEST_F(HudTest, TheMoneyBarRisesOverAPanelThatWantsIt) {
  enterGame([](Role& role) { role.mutable_player()->set_remainmanual(40); });
  const eng::Rect place = game.find("resource_layout")->worldRect();
  const auto panel =
      eng::make<BasePanel>("ui_v2/set_panel_ui.ExportJson", PanelStyle{.moneyBar = true});
  panel->open();
  // The bar is lifted above the panel but must not move by a pixel, neither now nor when it goes
  // back on close().
  EXPECT_EQ(game.find("resource_layout")->worldRect(), place);
  EXPECT_TRUE(eng::ui::isInReach(*game.find("manual_add_btn")));
  panel->close();
  EXPECT_EQ(game.find("resource_layout")->worldRect(), place);
  EXPECT_TRUE(game.has("resource_layout"));
}

TEST_F(HudTest, SettingsAreKeptForEachPlayer) {
  enterGame();
  openEntry(ENTRY_SETTINGS);
  game.tap("sound_btn");
  game.savePicture("city_settings.png");
  EXPECT_FALSE(AudioManager::isBackgroundOn());
  // The music stops at once, but the stored setting changes only with the server's reply, so it
  // still has its first value here.
  EXPECT_EQ(the<UserObj>().info.settingParam, SetSysControl::INIT_SET);
  waitForReply(vmsg::CMD_PLAYER_SET_SETTINGS);
  EXPECT_THAT(the<UserObj>().info.settingParam, testing::StartsWith("0011"));
  EXPECT_EQ(storedRole().player().settingparam(), the<UserObj>().info.settingParam);

  // Kept now, because info belongs to the other player after the next login.
  const uint32_t max = the<UserObj>().info.uin;
  logOut(otherPlayer("Ida").uin);
  logIn();
  // Ida has never changed anything, so the silence of the player before her must not carry over.
  // When he comes back, it must return.
  EXPECT_TRUE(AudioManager::isBackgroundOn());
  logOut(max);
  logIn();
  EXPECT_FALSE(AudioManager::isBackgroundOn());

  logOut(max);
  // Changed on the server while he is logged out. At the next login the server's value has to win
  // over what this client used last.
  otherPlayer(max).change([](server::Role& role) {  // from another machine
    role.mutable_player()->set_settingparam(SetSysControl::INIT_SET);
  });
  logIn();
  EXPECT_TRUE(AudioManager::isBackgroundOn());
}

}  // namespace
