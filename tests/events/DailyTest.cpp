/*
 * Checks the daily dungeons and the list of daily activities. A dungeon is chosen from a table,
 * fought in a scene of its own and paid into the stored role, which the tests read before and
 * after. The activities depend on the hours, so those tests set the hours before they enter the
 * city and then move the clock. Helpers that open a panel wait for the server's reply, because
 * rows and buttons are filled from it.
 */
#include "Classes/basic/panel/UIBoxLayer.h"
#include "tests/events/EventsTest.h"

namespace {

using namespace events;
using namespace vmsg;

class DailyTest : public EventsTest {
protected:
  void openDungeons() {
    openEntry(ENTRY_DAILY_DUNGEONS);
    waitForReply(CMD_WAR_MAP_QUERY_DAILY_INSTANCE);
  }
  // Rows count from 0. The cast is unchecked, so the node named "table" has to be a ListView.
  void chooseDungeon(size_t row) {
    game.tap(*static_cast<eng::ui::ListView*>(game.find("table"))->item(row));
  }
};

TEST_F(DailyTest, ADungeonIsChosenWonAndPaid) {
  enterOpenCity();
  // A copy from before the fight, against which the coins and the stamina are compared later.
  const server::Role before = storedRole();
  openDungeons();
  EXPECT_EQ(game.textOf("today_num_txt"), "2");
  EXPECT_EQ(game.textOf("next_vip_lv_txt"), "VIP 2");
  game.savePicture("dungeons.png");
  chooseDungeon(2);  // not on Wednesdays
  EXPECT_FALSE(game.has("btn_fight"));
  game.savePicture("dungeons_closed.png");

  chooseDungeon(0);
  game.tap("btn_fight");
  waitForFight();
  game.savePicture("dungeon_fight.png");
  EXPECT_EQ(scene().getSceneID(), 12011u);
  ASSERT_TRUE(fightUntil([&] { return game.has("sure_btn"); }));
  game.savePicture("dungeon_won.png");
  EXPECT_FALSE(game.has("drop_frame"));
  EXPECT_EQ(storedRole().player().coin(), before.player().coin() + 2000);
  EXPECT_LT(storedRole().player().remainmanual(), before.player().remainmanual());
  game.tap("sure_btn");
  waitForCity();
  openDungeons();
  EXPECT_EQ(game.textOf("today_num_txt"), "1");
  EXPECT_FALSE(game.find("tab_btn_1")->isTouchEnabled());  // the next level is chosen
}

// The first try fails in the client: the dialog opens and no request for the fight is sent. Then
// the stamina is raised on the server only, so the client has to ask again before it lets him in.
TEST_F(DailyTest, ADungeonNeedsStaminaAndPaysForTheChosenLevel) {
  enterOpenCity([](server::Role& role) {
    role.mutable_player()->set_remainmanual(5);
    role.mutable_player()->set_viplv(10);
  });
  openDungeons();
  EXPECT_FALSE(game.has("next_vip_lv_txt"));
  game.tap("tab_btn_2");
  game.tap("btn_fight");
  EXPECT_EQ(dialog(), TextStr(2008));
  EXPECT_EQ(timesSent(CMD_PLAYER_QUERY_FIGHT_DETAIL), 0);
  game.run(0.5);
  game.tap("CommonDialog/no_btn");

  changeRole([](server::Role& role) { role.mutable_player()->set_remainmanual(100); });
  const uint64_t coins = storedRole().player().coin();
  UIBoxLayer::queryAll();  // as on a new day
  settle();
  game.tap("btn_fight");
  waitForFight();
  // The first level led to 12011 and paid 2000. Here it is 12013 and 9000, so the tab chosen
  // before the refusal still counts after the new query.
  EXPECT_EQ(scene().getSceneID(), 12013u);
  ASSERT_TRUE(fightUntil(
      [] {
        // The condition itself does the killing each time it is checked, so monsters that come
        // later fall as well.
        for (CEnemy* const monster : monsters()) kill(*monster);
        return scene().isFightOver();
      },
      200));
  waitForReply(CMD_WAR_MAP_PASS_DAILY_INSTANCE);
  EXPECT_EQ(storedRole().player().coin(), coins + 9000);
}

TEST_F(DailyTest, WhoGivesUpADungeonIsNotAdvised) {
  enterOpenCity();
  openDungeons();
  game.tap("btn_fight");
  waitForFight();
  game.tap("pause_btn");
  game.run(0.5);
  game.tap("giveup_btn");
  waitForCity();
  // Leaves time for a panel that would open late, as a check right after the arrival could miss
  // it.
  game.run(2);
  EXPECT_FALSE(game.has("BeStrongerPanel"));
}

TEST_F(DailyTest, TheListFollowsTheStatesAndGivesStamina) {
  setHours(ACT_GUARD, "20:00-20:30");
  setHours(ACT_WORLD_BOSS, "21:00-21:30");
  enterOpenCity([](server::Role& role) {
    role.mutable_player()->set_viplv(1);
    role.mutable_gold()->set_gold(100);
  });
  game.savePicture("events_mark.png");
  EXPECT_TRUE(isMarked(ENTRY_DAILY_ACTS));
  openActivities();
  // Looking at the list does not take the mark away. It goes only when the stamina has been
  // claimed below.
  EXPECT_TRUE(isMarked(ENTRY_DAILY_ACTS));
  EXPECT_EQ(game.textOf("activity_1/act_time_txt"), "20:00-20:30");
  EXPECT_FALSE(game.has("activity_1/dummy_btn"));
  game.savePicture("events.png");

  const auto stamina = storedRole().player().remainmanual();
  game.tap("activity_2/dummy_btn");
  waitForReply(CMD_PLAYER_GET_FREE_MANUAL);
  EXPECT_EQ(storedRole().player().remainmanual(), stamina + 60);
  EXPECT_EQ(game.textOf("activity_2/act_stat_txt"), "Claimed");
  EXPECT_FALSE(isMarked(ENTRY_DAILY_ACTS));  // nothing else is open

  game.tap("activity_3/select_img");
  game.run(0.5);
  game.tap("CommonDialog/yes_btn");
  waitForReply(CMD_BOSS_DELEGATE);
  EXPECT_EQ(the<UserObj>().info.gold, 70u);
  game.savePicture("events_stand_in.png");

  advance(9 * 3600);
  EXPECT_TRUE(game.has("activity_3/tishen_ing"));
  EXPECT_FALSE(game.has("activity_3/dummy_btn"));
  game.savePicture("events_evening.png");
}

// The server forgets with the link what it has told him.
TEST_F(DailyTest, WhatOpensAfterALostLinkIsTold) {
  setHours(ACT_GUARD, "20:00-20:30");
  enterOpenCity();
  openActivities();
  cutLink();
  reconnect();
  // Makes sure that the button is not there yet, so that the one found later must come from news
  // sent over the new link.
  EXPECT_FALSE(game.has("activity_1/dummy_btn"));
  // Eight hours lead into 20:00-20:30 only if the clock stands between 12:00 and 12:30 now.
  advance(8 * 3600);
  EXPECT_TRUE(game.has("activity_1/dummy_btn"));
}

}  // namespace
