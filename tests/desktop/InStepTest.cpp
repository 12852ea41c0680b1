// Game and server in step, and what can go wrong between them.
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/login/UserObj.h"
#include "server/Clock.h"
#include "server/roles/Awards.h"
#include "tests/player/PlayerTest.h"

using testing::HasSubstr;

class InStepTest : public PlayerTest {};

TEST_F(InStepTest, BothSidesSeeTheNextDay) {
  enterGame();
  const int64_t day = server::today();
  // A whole day is added, so the day's number rises by exactly one at whatever hour the test runs.
  advance(server::kSecondsOfDay);
  EXPECT_EQ(server::today(), day + 1);
  EXPECT_NEAR(the<Global>().getSvrTime(), server::now(), 2);
  EXPECT_THAT(game.log(), testing::Contains(HasSubstr("it's a new day")));
}

TEST_F(InStepTest, ThePlayerComesBackAfterALostLinkAndAfterARestart) {
  enterGame();
  const uint64_t coins = the<UserObj>().info.coin;
  cutLink();
  reconnect();
  changeRole([](server::Role& role) { give(role, server::coins(5)); });
  // The 5 coins are given before the restart and the 7 after it. A sum of 12 shows that the server
  // kept the first gift and that the player's link works again.
  restartServer();
  reconnect();
  changeRole([](server::Role& role) { give(role, server::coins(7)); });
  EXPECT_EQ(the<UserObj>().info.coin, coins + 12);
}

TEST_F(InStepTest, WhatIsMissingIsNoticed) {
  enterGame();
  TextStr(987654);
  eng::make<eng::ui::Image>("share/987654.png");
  game.forget();
  EXPECT_THAT(game.complaints(),
              testing::IsSupersetOf({HasSubstr("text 987654"), HasSubstr("share/987654.png")}));
  // Both complaints contain this number, so one expectation covers the text and the picture.
  expectComplaint("987654");
}

TEST_F(InStepTest, WhatCameWhileTheLinkWasDownIsToldAfterwards) {
  enterOpenCity();
  const uint64_t coins = the<UserObj>().info.coin;
  cutLink();
  // The gift is made while no message can reach the game, so its own count can rise only through
  // what it learns on reconnecting.
  world().run(
      [](server::Turn& turn) { give(turn.roleOf(the<UserObj>().info.uin), server::coins(5)); });
  reconnect();
  EXPECT_EQ(the<UserObj>().info.coin, coins + 5);
}
