/*
 * Plays the shared defence of the bases with a real client, from the first wave to the prize in
 * the city. Some tests fight or only watch. Others write the server's news by hand inside
 * world().run(), or bring in further players who speak only by requests, to see what each side
 * learns of the other. Whoever sends news has to let it arrive with settle() or game.run() before
 * he looks at the scene. The end of a fight shows in the dialog, with text 105 when it is won and
 * 106 when the bases are lost, and the way home goes through that dialog.
 */
#include "Classes/game/guardact/GuardActScene.h"
#include "server/Pace.h"
#include "server/World.h"
#include "tests/events/EventsTest.h"
#include "tests/player/Belongings.h"

namespace {

using namespace events;
using namespace vmsg;

class DefenceTest : public EventsTest {
protected:
  void beginDefence() {
    enterOpenCity();
    enterDefence();
    // Many tests go on with monsters()[0], so the fight counts as begun only when the first
    // monsters are there.
    ASSERT_TRUE(game.waitFor([] { return !monsters().empty(); }, 10));
  }
  void goHome() {
    game.run(0.5);
    game.tap("CommonDialog/yes_btn");
    waitForCity();
    // The prize is booked by news that may come after the scene has changed, so the coins are read
    // only after this.
    settle();
  }
};

TEST_F(DefenceTest, AHeroAloneHoldsAllWavesAndIsPaidInTheCity) {
  enterOpenCity([](server::Role& role) {
    role.mutable_gold()->set_gold(500);
    dress(role);
  });
  const server::Role before = storedRole();
  openActivities();
  game.tap("activity_1/dummy_btn");
  ASSERT_TRUE(game.waitFor([] { return GuardActScene::running(); }, 20));
  game.savePicture("defence_waiting.png");
  ASSERT_TRUE(game.waitFor([] { return !monsters().empty(); }, 10));

  bool hasSeenBoss = false;
  ASSERT_TRUE(fightUntil(
      [&] {
        const auto alive = monsters();
        const bool isBossHurt =
            !alive.empty() && alive[0]->isBoss() && alive[0]->getHP() < alive[0]->getMaxHP() / 2;
        // exchange() returns the old value and sets the new one, so the picture is taken once, at
        // the first check that finds the boss below half. It stands last in the condition, because
        // it must not run before he is hurt.
        if (isBossHurt && !std::exchange(hasSeenBoss, true)) game.savePicture("defence_boss.png");
        return scene().isFightOver();
      },
      500));
  EXPECT_TRUE(hasSeenBoss);
  EXPECT_EQ(dialog(), TextStr(105));
  game.run(0.5);
  game.savePicture("defence_won.png");
  // Read while the dialog is still open. stoul() throws if the text is not a number.
  const uint64_t prize = std::stoul(game.textOf("kill_award_txt"));
  EXPECT_GT(prize, 0u);
  goHome();
  EXPECT_EQ(the<UserObj>().info.coin, before.player().coin() + prize);
  // The stored scene is still the city he came from: the defence is not kept as the place where he
  // is.
  EXPECT_EQ(storedRole().player().sceneid(), before.player().sceneid());
}

// Until the room is ready a cover takes every tap.
TEST_F(DefenceTest, WhoeverIsNotLetInIsLedOutAgain) {
  enterOpenCity();
  openActivities();
  // This takes the place of the usual step, so it has to call stepServer() itself, or the server
  // would stand still. As soon as the scene runs, a thousand admitted news in each step use up his
  // pace, and his own request to change the scene is refused.
  game.keepInStep([this] {
    if (GuardActScene::running()) {
      world().run([](server::Turn& turn) {
        const server::Session& he = *turn.sessionOf(the<UserObj>().info.uin);
        for (int news = 0; news < 1000; ++news) server::admitNews<server::ScenePace>(turn, he);
      });
    }
    stepServer();
  });
  game.tap("activity_1/dummy_btn");
  EXPECT_NE(waitForRefusal(CMD_SCENE_CHANGE), 0u);
  EXPECT_NE(dialog(), "");
  waitForCity();
}

TEST_F(DefenceTest, WhoOnlyWatchesFallsStandsUpAndLosesTheBases) {
  beginDefence();
  kill(hero());
  game.run(1);
  // Bob comes after the fall, so he can know of it only from what the server tells a newcomer. He
  // asks for the players and gets a hit that leaves 0 points.
  server::Player& bob = otherPlayer("Bob");
  goTo(bob, rules::kDefenceScene);
  bob.ask(CMD_SCENE_QUERY_PLAYERS);
  game.run(1);
  const CSCVZRespond news = bob.last(CMD_DEFENCE_NOTIFY_1907).cvzrespond();
  EXPECT_TRUE(news.has_hitednotify() && news.hitednotify().hp() == 0) << "he sees him lie there";
  bob.leave();
  game.run(1);
  game.savePicture("defence_fallen.png");
  ASSERT_TRUE(game.waitFor([] { return !hero().checkIsDied(); }, 5));
  hero().SetEnityPosition({100, 0});

  ASSERT_TRUE(game.waitFor([] { return scene().isFightOver(); }, 200));
  EXPECT_EQ(dialog(), TextStr(106));
  EXPECT_EQ(scene().tally().kills, 0u);  // those that destroyed the bases are gone, too
  game.run(0.5);
  game.savePicture("defence_lost.png");
  game.tap(eng::Point{20, 20});  // beside the dialog
  waitForCity();
}

TEST_F(DefenceTest, OwnSkillsCountAndStrayNewsAreIgnored) {
  beginDefence();
  world().run([](server::Turn& turn) {
    // Returns the body of a new notice to this player, to be filled in before the turn ends.
    const auto tell = [&](CS_CMD_ID command) {
      return turn.noticeTo(the<UserObj>().info.uin, command).mutable_cvzrespond();
    };
    tell(CMD_DEFENCE_READY_NOTIFY);
    // Hits that leave 0 points, under two ids that must not change the fight.
    for (const uint32_t id : {77u, 4242u}) {
      auto& hit = *tell(CMD_DEFENCE_NOTIFY_1907)->mutable_hitednotify();
      hit.set_uin(id);
      hit.set_hp(0);
    }
    auto& bases = *tell(CMD_DEFENCE_NOTIFY_1904)->mutable_destroybasenotify();
    for (int lane = 0; lane < 7; ++lane) bases.add_basehp(2);
    bases.add_monsrerids(500);
    auto& given = *tell(CMD_DEFENCE_NOTIFY_1903)->mutable_controlnotify();
    // Each of the two has one value that is unknown: the first a wave, the second a level. So each
    // fails at a different lookup, and the log must hold both failures with their results, 1 and
    // 2.
    for (const auto& [level, wave] : {std::pair{1u, 9999u}, {9999, 0}}) {
      auto& unknown = *given.add_monsters();
      unknown.set_monsterid(900);
      unknown.set_channel(0);
      unknown.set_lv(level);
      unknown.set_wave(wave);
    }
  });
  settle();
  // The three from the start are still there and neither of the two was added.
  EXPECT_EQ(monsters().size(), 3u);
  for (const char* end : {"avatar,wave 9999", "ret 1", "CVZMonsterCfg,level 9999", "ret 2"})
    EXPECT_THAT(game.log(), testing::Contains(testing::EndsWith(end)));

  // Puts him 250 to the left of the first monster with full energy, so that the skill can be used
  // and hits. The server must then have counted the damage for him.
  hero().SetEnityPosition(monsters()[0]->position() - eng::Point{250, 0});
  hero().setEP(hero().getMaxEP());
  game.run(0.2);
  game.tap("trick_layout/skill_button");
  game.run(4);
  EXPECT_GT(storedRole().defence_damage(), 0u);

  game.tap("pause_btn");
  EXPECT_EQ(dialog(), TextStr(1705));
  game.run(0.5);
  game.savePicture("defence_pause.png");
  game.tap("CommonDialog/no_btn");  // he stays
  game.run(1);
  EXPECT_FALSE(scene().isFightOver());
  game.tap("pause_btn");
  game.run(0.5);
  game.tap("CommonDialog/yes_btn");
  waitForCity();
}

TEST_F(DefenceTest, ACopyComesWalksAndGoesByTheNews) {
  beginDefence();
  // Sends one notice that the caller fills in, and returns only when the client has taken it in.
  const auto tell = [&](CS_CMD_ID command, const std::function<void(server::Message&)>& write) {
    world().run(
        [&](server::Turn& turn) { write(turn.noticeTo(the<UserObj>().info.uin, command)); });
    settle();
  };
  const auto stepIn = [](server::Message& news) {
    return news.mutable_sceneosdrespond()->mutable_syncplayerosdinfo_push()->add_playerosdinfos();
  };

  // The first is this client's own, and the third has no wave: there the list ends.
  tell(CMD_DEFENCE_NOTIFY_1908, [](server::Message& news) {
    // Of the four only 900 is made: 1 is skipped, 901 ends the list, and 902 is never reached.
    // With the three from the start that makes 4.
    for (const auto& [id, wave] : {std::pair{1u, 0u}, {900u, 0u}, {901u, 99u}, {902u, 0u}}) {
      auto& monster = *news.mutable_cvzrespond()->mutable_monstersnotify()->add_monsters();
      monster.set_monsterid(id);
      monster.mutable_pos()->set_xpos(700);
      monster.mutable_pos()->set_ypos(200);
      monster.set_action(MONSTER_ACTION_WALK);
      monster.set_wave(wave);
      monster.set_lv(1);
      monster.set_skillid(100);
    }
  });
  ASSERT_EQ(monsters().size(), 4u);
  // The newest monster stands last. The reference must not be used after the news that 900 leaves.
  const CEnemy& copy = *monsters().back();

  const eng::Point place{740, 250};
  tell(CMD_SCENE_SYNC_NOTIFY, [&](server::Message& news) {
    CSPlayerOSDInfo& step = *stepIn(news);
    step.set_type(PLAYER_ACTION_SET_POSITION);
    CSPlayerSetPosInScene& stop = *step.mutable_playersetposinscene();
    stop.set_uin(900);
    // With no direction the point is where the walk ends. The copy goes from 700, 200 to 740, 250,
    // and half a second later it must still stand there, although it was made walking.
    stop.mutable_direct()->set_xpos(0);
    stop.mutable_direct()->set_ypos(0);
    stop.mutable_scenepoint()->set_xpos(740);
    stop.mutable_scenepoint()->set_ypos(250);
  });
  EXPECT_TRUE(game.waitFor([&] { return copy.position() == place; }, 5));
  game.run(0.5);
  EXPECT_EQ(copy.position(), place);

  tell(CMD_SCENE_SYNC_NOTIFY, [&](server::Message& news) {
    CSPlayerOSDInfo& step = *stepIn(news);
    step.set_type(PLAYER_ACTION_LEAVE);
    step.set_playerleavesceneuin(900);
  });
  EXPECT_EQ(monsters().size(), 3u);
}

TEST_F(DefenceTest, OthersHearHowHeHeadsAndASkillDoesNotTurnHim) {
  beginDefence();
  server::Player& ann = otherPlayer("Ann");
  goTo(ann, rules::kDefenceScene);
  // Gives a copy of the last step in the last news that Ann got. It settles first, or she might
  // still hold an older one.
  const auto heard = [&] {
    settle();
    const auto news = ann.last(CMD_SCENE_SYNC_NOTIFY).sceneosdrespond();
    return *news.syncplayerosdinfo_push().playerosdinfos().rbegin();
  };
  // He heads up and to the left, then straight up. A 1 travels as 10000, and an x of 0 is replaced
  // by the side he looks to. That is still the left from the first way, so -1 and 10000 are
  // expected.
  for (const eng::Point way : {eng::Point{-1, 1}, eng::Point{0, 1}}) {
    steer(way);
    game.run(0.3);
  }
  steer({});
  CSScenePoint headed = heard().playersetposinscene().direct();
  EXPECT_EQ(headed.xpos(), -1) << "he looks to the left";
  EXPECT_EQ(headed.ypos(), 10000);

  steer({1, 1});
  game.run(0.3);
  steer({});
  headed = heard().playersetposinscene().direct();
  EXPECT_EQ(headed.xpos(), 10000);
  EXPECT_EQ(headed.ypos(), 10000);

  holdFire();
  game.run(0.5);
  server::Player& bob = otherPlayer("Bob");
  goTo(bob, rules::kDefenceScene);
  bob.ask(CMD_SCENE_QUERY_PLAYERS);
  game.run(0.5);
  EXPECT_EQ(heard().type(), PLAYER_ACTION_START_ATTACK) << "once more, for Bob";
  holdFire(false);

  // The monster is now on his left while he looks to the right since the last steering. A skill
  // that turned him to his target would give -1 in both checks.
  hero().SetEnityPosition(monsters()[0]->position() + eng::Point{100, 0});
  hero().setEP(hero().getMaxEP());
  game.run(0.2);
  game.tap("trick_layout/skill_button");
  EXPECT_EQ(heard().playerskill().direct().xpos(), 1);
  EXPECT_EQ(hero().facing(), 1);
}

TEST_F(DefenceTest, WhoComesLateSeesTheMonstersWalk) {
  enterOpenCity();
  // Bob starts the defence, and the monsters have walked for five seconds before the hero comes
  // in. They must go on to the left on his screen, by more than 20 in a second, and not stand
  // where he first saw them.
  server::Player& bob = otherPlayer("Bob");
  goTo(bob, rules::kDefenceScene);
  bob.ask(CMD_SCENE_QUERY_PLAYERS);
  advance(5);
  enterDefence();
  ASSERT_TRUE(game.waitFor([] { return !monsters().empty(); }, 10));
  const float x = monsters().at(0)->position().x;
  game.run(1);
  EXPECT_LT(monsters().at(0)->position().x, x - 20);
}

TEST_F(DefenceTest, WhoHasLostHisLinkIsNotSeenInTheCityBeforeHeIsThere) {
  beginDefence();
  server::Player& ann = otherPlayer("Ann");
  goTo(ann, the<UserObj>().info.sceneID);
  // Counts whom Ann is told of in the city, without herself. It is 0 as long as the hero, though
  // linked again, is still at the closing dialog of the defence, and 1 once he has gone home.
  const auto othersInTheCity = [&] {
    const auto answer = ann.ask(CMD_SCENE_QUERY_PLAYERS).sceneosdrespond();
    return answer.queryplayersceneosdinfo_rsp().playerspos_size();
  };
  cutLink();
  ASSERT_TRUE(game.waitFor([&] { return !dialog().empty(); }, 20));
  game.run(0.5);
  game.tap("CommonDialog/yes_btn");
  // Waits for the text and not just for any dialog, because the one about the link was open
  // before.
  ASSERT_TRUE(game.waitFor([&] { return dialog() == TextStr(105); }, 20));
  game.run(1);
  EXPECT_EQ(othersInTheCity(), 0);
  goHome();
  EXPECT_EQ(othersInTheCity(), 1);
}

TEST_F(DefenceTest, WhatIsOfferedMeanwhileStopsNobody) {
  // With an empty bag he has nothing to load, so the offer to fill up must appear while the fight
  // goes on.
  enterOpenCity([](server::Role& role) { role.mutable_bag()->clear_celllst(); });
  enterDefence();
  ASSERT_TRUE(game.waitFor([] { return !monsters().empty(); }, 10));
  // Comes before the shooting, so that the count of bag queries at the end holds only those that
  // the offer causes.
  game.forget();
  holdFire();
  hero().gun().setBulletTime(0.1f);
  ASSERT_TRUE(game.waitFor([this] { return game.has("CFillBulletPanel"); }, 3));
  const float time = scene().fightTime();
  const eng::Point place = monsters().at(0)->position();
  game.run(2);
  EXPECT_NEAR(scene().fightTime(), time + 2, 0.1);
  EXPECT_NE(monsters().at(0)->position(), place);
  EXPECT_EQ(timesSent(CMD_BAG_QUERY), 1);  // it is offered once
}

TEST_F(DefenceTest, ARestartedServerEndsTheSceneAndStillPays) {
  beginDefence();
  const uint64_t coins = the<UserObj>().info.coin;
  // Waits until there is something to pay, since a restart before the first award would leave
  // nothing to check.
  ASSERT_TRUE(fightUntil([&] { return game.textOf("kill_award_txt") != "0"; }, 30));
  restartServer();
  reconnect();
  waitForCity();
  settle();
  EXPECT_GT(the<UserObj>().info.coin, coins);
}

}  // namespace
