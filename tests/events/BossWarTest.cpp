/*
 * Plays the shared fight against the world boss with a real client and a test server: winning it,
 * falling and standing up, leaving and coming back, and losing the server. Each war is entered
 * from the city through the list of activities, and beginWar() goes on until the fight runs. Other
 * players act by requests alone, without a client of their own. What the screen shows is compared
 * with the hit points, the gold and the stored role.
 */
#include "Classes/game/bosswar/CBossWarInfoLayout.h"
#include "tests/events/EventsTest.h"
#include "tests/player/Belongings.h"
#include "tests/player/Requests.h"

namespace {

using namespace events;
using namespace vmsg;
using testing::HasSubstr;

class BossWarTest : public EventsTest {
protected:
  void beginWar() {
    enterOpenCity();
    enterBossWar();
    waitForFight();
  }
  // Takes the first monster for the boss, and at() throws while there is none. The reference is
  // good only as long as the scene keeps him.
  static CEnemy& boss() { return *monsters().at(0); }
  // A failed ASSERT leaves only this function, and the test goes on after it.
  void fall() {
    kill(hero());
    ASSERT_TRUE(game.waitFor([&] { return game.has("revive_btn"); }, 5));
  }
};

TEST_F(BossWarTest, AHeroAloneWaitsFightsAndWins) {
  enterOpenCity([](server::Role& role) {
    dress(role);
    role.mutable_player()->set_nick(widestName());
  });
  enterBossWar();
  EXPECT_EQ(scene().fightTime(), 0);
  game.savePicture("boss_wait.png");
  waitForFight();
  game.run(1);
  // He has not fired yet, so a second of fight must not report any damage.
  EXPECT_EQ(timesSent(CMD_BOSS_REPORT_DAMAGE), 0);

  const uint64_t full = boss().getMaxHP();
  // The product comes first because 9 / 10 alone would be 0 in whole numbers. A boss with 1000
  // points has to fall below 900.
  ASSERT_TRUE(fightUntil([&] { return boss().getHP() < full * 9 / 10; }));
  game.savePicture("boss_fight.png");
  EXPECT_THAT(game.textOf("info_txt"), HasSubstr(widestName() + " hits for"));
  ASSERT_TRUE(fightUntil([&] { return game.has("win_img"); }, 900));
  game.run(0.5);
  game.savePicture("boss_won.png");
  EXPECT_EQ(game.textOf("win_img/name_txt"), widestName());
  game.tap("quit_btn");
  waitForCity();
  const server::Role role = storedRole();
  EXPECT_EQ(role.mails().rbegin()->title(), "World boss");
  EXPECT_EQ(role.mails().rbegin()->things(0).attachcnt(), 20000u);
  openActivities();
  EXPECT_FALSE(game.find("activity_3/dummy_btn")->isTouchEnabled());
  game.savePicture("events_boss_beaten.png");
}

TEST_F(BossWarTest, TheFallenStandUpByTimeOrGoldAndTheBossGetsAway) {
  beginWar();
  const uint32_t gold = the<UserObj>().info.gold;
  fall();
  game.savePicture("boss_revive.png");
  // After 14 seconds he still lies there, and after 15.2 he stands without having paid.
  game.run(14);
  EXPECT_TRUE(hero().checkIsDied());
  game.run(1.2);
  EXPECT_FALSE(hero().checkIsDied());

  // The numbers are the sums paid so far, not prices: each revival costs 20, so the second leaves
  // gold - 40. The wait of 16 seconds is longer than the countdown above, so without the open
  // question he would stand up by himself.
  for (const uint32_t paid : {20, 40}) {
    fall();
    game.tap("revive_btn");
    game.run(16);  // the question holds the countdown
    game.tap("CommonDialog/yes_btn");
    waitForReply(CMD_BOSS_RELIVE);
    EXPECT_FALSE(hero().checkIsDied());
    EXPECT_EQ(the<UserObj>().info.gold, gold - paid);
  }

  fall();
  advance(900);
  // This is the gold from before both revivals, so the 40 he paid must have come back.
  EXPECT_EQ(the<UserObj>().info.gold, gold) << "he has not hit the boss since then";
  EXPECT_TRUE(game.has("fail_img"));
  EXPECT_FALSE(game.has("revive_btn"));
  game.savePicture("boss_lost.png");
  game.tap("CBossWarOverPanel/close_btn");
  waitForCity();
  enterBossWar();
}

TEST_F(BossWarTest, OnlyTheServerKillsAndALeaverComesBackToWhatIsLeft) {
  beginWar();
  server::Player& ann = otherPlayer("Ann");
  ann.ask(CMD_BOSS_ATTEND_OR_LEAVE, attend());
  hitBoss(ann, 1000);
  settle();
  EXPECT_THAT(game.textOf("info_txt"), HasSubstr("Ann joins"));
  game.tap("pause_btn");
  game.run(0.5);
  game.savePicture("boss_quit.png");
  game.tap("sure_btn");
  waitForCity();

  enterBossWar();
  EXPECT_EQ(boss().getHP(), boss().getMaxHP() - 1000);
  waitForFight();
  // The reference keeps the boss alive for the checks below, even if the scene lets go of him.
  const eng::Ref<CEnemy> held = &boss();
  kill(*held);
  // The client's own blow stops at 1 point. He dies only after settle() has let the server's
  // answer in.
  EXPECT_EQ(held->getHP(), 1u);
  settle();
  EXPECT_TRUE(held->checkIsDied());
  EXPECT_TRUE(game.has("win_img"));
}

TEST_F(BossWarTest, TheLogTellsTheLastHitsInTheirOrder) {
  const eng::Ref<CBossWarInfoLayout> news = eng::make<CBossWarInfoLayout>();
  BaseScene::running()->add(news);
  // Five hits go in and four lines are expected, so the oldest, Zoe's, has to go. The pattern must
  // match the whole text, which also rules out a line too many.
  for (const char* const nick : {"Zoe", "Yan", "Ann", "Max", "Bob"}) {
    CSBossChallengeDamageNotification hit;
    hit.add_damages()->set_nick(nick);
    news->updateInfo(hit);
  }
  EXPECT_THAT(game.textOf("info_txt"),
              testing::MatchesRegex("Yan [^\n]*\nAnn [^\n]*\nMax [^\n]*\nBob [^\n]*\n"));
}

TEST_F(BossWarTest, ARestartedServerEndsTheScene) {
  beginWar();
  restartServer();
  // The first question is about the lost link. Only after it is answered can the scene learn that
  // its war is gone.
  ASSERT_TRUE(game.waitFor([&] { return !dialog().empty(); }, 20));
  game.run(0.5);
  game.tap("CommonDialog/yes_btn");
  ASSERT_TRUE(game.waitFor([&] { return game.has("fail_img"); }, 20));
  game.run(0.5);
  game.tap("quit_btn");
  waitForCity();
}

}  // namespace
