/*
 * Plays two whole games against one server and checks that they show the same fight and the same
 * heroes. The second game moves only when ordered, so the helpers give Ann one order for each
 * check that the first game makes, and both advance together. max() reads this process afresh,
 * whereas ann.sight() is her answer to the last order. SetUp brings both heroes into one city; the
 * tests then enter the boss war or the defence, act as Max, and compare the two sights.
 */
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/CityScene.h"
#include "Classes/game/setting/CSetPanel.h"
#include "Classes/game/setting/SetSysControl.h"
#include "engine/app/View.h"
#include "tests/events/EventsTest.h"
#include "tests/events/SecondGame.h"

namespace {

using namespace events;

// Max plays in this process, Ann in another one.
class TwoGamesTest : public EventsTest {
protected:
  void SetUp() override {
    enterOpenCity();
    const server::Role max = storedRole();
    // Ann's role is made by a plain test player, with Max's level and tasks, so that she can open
    // what he can. That player must leave before the second game logs in with the same uin.
    server::Player& maker = otherPlayer("Ann", [&](server::Role& role) {
      role.mutable_player()->set_level(max.player().level());
      role.mutable_player()->set_showid(2);
      *role.mutable_task() = max.task();
    });
    const uint32_t uin = maker.uin;
    maker.leave();

    ann.order("account Ann");
    // Both games need frames here for the account to be answered before the role is asked for.
    runBoth(2);
    ann.order("role " + std::to_string(uin));
    waitForAnnIn(max.player().sceneid());
  }

  Sight max() const { return Sight::of(game); }

  // The condition never holds, so the wait runs for its full time, with one step of Ann for each
  // check.
  void runBoth(double seconds) {
    game.waitFor(
        [&] {
          ann.order("step");
          return false;
        },
        seconds);
  }
  // Ann moves before the condition is looked at, so it sees her newest sight.
  bool bothFightUntil(const std::function<bool()>& condition, double seconds) {
    return fightUntil(
        [&] {
          ann.order("fight");
          return condition();
        },
        seconds);
  }
  void waitForAnnIn(unsigned scene) {
    // A failed ASSERT leaves just this helper; the test that called it goes on.
    ASSERT_TRUE(game.waitFor([&] { return ann.order("step").scene == scene; }, 30));
    runBoth(2);
  }
  void annJoins(vmsg::ACT_ID activity, unsigned scene) {
    ann.order("open " + std::to_string(ENTRY_DAILY_ACTS));
    runBoth(1.5);
    ann.order("tap activity_" + std::to_string(activity) + "/dummy_btn");
    waitForAnnIn(scene);
  }
  void savePictures(const std::string& name) {
    game.savePicture(name + "_max.png");
    ann.order("picture " + name + "_ann.png");
  }
  // Once both have ceased fire, and all reports have gone round.
  void expectAgreement() {
    runBoth(2.5);
    EXPECT_EQ(max().hitPoints, ann.sight().hitPoints);
    // Two empty lists would agree as well, so there must be something left to compare.
    EXPECT_FALSE(max().hitPoints.empty());
  }

  // Ann sees him stand where he does, and so does Bob, who comes in only now.
  void expectMaxIsSeenWhereHeIs() {
    runBoth(2);
    const Stand own = max().own;
    // Ann has followed his moves through notices, while a newcomer gets the position that the
    // server holds. Both must match, give or take 2.
    for (const Stand& seen : {ann.sight().other, seenByNewcomer()}) {
      EXPECT_NEAR(seen.x, own.x, 2);
      EXPECT_NEAR(seen.y, own.y, 2);
      EXPECT_EQ(seen.side, own.side);
    }
  }
  Stand seenByNewcomer() {
    // The counter gives a new name at each call, Bob1, then Bob2, so he never comes back as
    // somebody who was there before.
    server::Player& bob = otherPlayer("Bob" + std::to_string(++m_newcomers));
    goTo(bob, max().scene);
    const auto answer = bob.ask(vmsg::CMD_SCENE_QUERY_PLAYERS).sceneosdrespond();
    bob.leave();
    for (const auto& player : answer.queryplayersceneosdinfo_rsp().playerspos()) {
      if (player.comm().uin() != the<UserObj>().info.uin) continue;
      // The server gives a direction, from which just the sign of x is needed; zero counts as
      // looking right.
      return {player.scenepoint().xpos(), player.scenepoint().ypos(),
              player.direct().xpos() < 0 ? -1 : 1};
    }
    // If Max is not listed, the side of 0 does not match a hero who looks left or right.
    return {};
  }

  SecondGame ann;

private:
  int m_newcomers = 0;
};

TEST_F(TwoGamesTest, BothHitOneBossAndHearTheSameEnd) {
  enterBossWar();
  waitForFight();
  annJoins(vmsg::ACT_WORLD_BOSS, CBossWarFightScene::kSceneID);
  const auto seeEachOther = [&] {
    return max().words.find("Ann hits") != std::string::npos &&
           ann.sight().words.find("Max hits") != std::string::npos;
  };
  ASSERT_TRUE(bothFightUntil(seeEachOther, 60));
  savePictures("boss_together");
  expectAgreement();

  server::Player& giant = otherPlayer("Giant");
  giant.ask(vmsg::CMD_BOSS_ATTEND_OR_LEAVE, attend());
  // Giant takes all but the last 300, so that the end comes soon but is left to Max and Ann.
  hitBoss(giant, static_cast<uint32_t>(max().hitPoints.at(0) - 300));
  ASSERT_TRUE(bothFightUntil([&] { return max().isOver && ann.sight().isOver; }, 60));
  // Either may land the last hit, so both names are accepted, but the two games must show the same
  // one.
  EXPECT_THAT(max().words, testing::AnyOf("Max", "Ann"));
  EXPECT_EQ(max().words, ann.sight().words);
}

TEST_F(TwoGamesTest, OneJoinsTheDefenceLateAndBothSeeTheSameUntilTheEnd) {
  enterDefence();
  ASSERT_TRUE(game.waitFor([] { return !monsters().empty(); }, 10));
  annJoins(vmsg::ACT_GUARD, rules::kDefenceScene);
  expectAgreement();
  EXPECT_EQ(max().otherHeroes, 1);
  EXPECT_EQ(ann.sight().otherHeroes, 1);

  // The second wave has monsters of both; they let it come to the middle.
  ASSERT_TRUE(game.waitFor([&] { return ann.order("step").hitPoints.contains(9); }, 40));
  steer({-1, 0});  // or both would stand on one spot
  runBoth(0.5);
  steer({});
  runBoth(6.5);
  const auto bothShoot = [&] { return max().isOtherShooting && ann.sight().isOtherShooting; };
  ASSERT_TRUE(bothFightUntil(bothShoot, 20));
  // Counts 40 frames of shared fire before the picture; the result does not matter.
  bothFightUntil([&, frames = 0]() mutable { return ++frames == 40; }, 5);
  savePictures("defence_together");
  expectAgreement();
  // A monster is moved by one game and followed by the other, so its place may differ a little,
  // unlike its hit points.
  for (const auto& [id, x] : max().places) EXPECT_NEAR(x, ann.sight().places.at(id), 40) << id;

  // Ann has to be ordered first in this condition. The other way round she would stand still until
  // Max's fight was over.
  const auto haveEnded = [&] { return ann.order("step").isOver && max().isOver; };
  ASSERT_TRUE(game.waitFor(haveEnded, 300));
  EXPECT_EQ(max().words, TextStr(106));
  EXPECT_EQ(ann.sight().words, TextStr(106));
}

TEST_F(TwoGamesTest, HoweverHeMovesInTheCityAllSeeHimWhereHeIs) {
  const auto city = [] { return dynamic_cast<CityScene*>(BaseScene::running()); };
  // The distance counts from the hero, and the height is fixed on the ground. A tap is given
  // relative to the visible part of the view, hence the subtraction.
  const auto tapGround = [&](float x) {
    const eng::Point place{city()->getOwnRole()->position().x + x, 150};
    game.tap(city()->getSceneForeground()->toWorld(place) - eng::view().visibleOrigin());
  };
  // The keys go down together and come up one after the other, 0.4 seconds apart. With "A" and "S"
  // he first runs aslant, and then downwards alone.
  const auto run = [&](std::initializer_list<const char*> keys) {
    for (const char* const key : keys) game.press(key);
    for (const char* const key : keys) {
      runBoth(0.4);
      game.release(key);
    }
  };
  // The ways follow each other in one city, each from where the last one ended. Their order
  // matters: the panel opened by one is closed by the next.
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"a run", [&] { run({"D"}); }},
      {"a slanting run whose last key leads down",
       [&] {
         run({"A", "S"});
       }},
      {"a tap on the ground", [&] { tapGround(-170); }},
      {"a tap on another place while he walks",
       [&] {
         tapGround(400);
         runBoth(0.3);
         tapGround(-170);
       }},
      {"to somebody", [&] { the<CityControl>().moveToNPC(2); }},
      {"stopped by a panel",
       [&] {
         tapGround(400);
         runBoth(0.3);
         the<SetSysControl>().getSetPanel().open();
       }},
      {"the panel lets him go on", [&] { game.tap("CSetPanel/close_btn"); }},
  };
  for (const auto& [way, go] : ways) {
    SCOPED_TRACE(way);
    const int x = max().own.x;
    go();
    expectMaxIsSeenWhereHeIs();
    // A hero who never moved would be seen in the right place too, so each way must cover more
    // than 50.
    EXPECT_GT(std::abs(max().own.x - x), 50) << "he has not moved";
  }

  tapGround(400);
  runBoth(0.3);
  // The game goes to the background while he is still walking, and the others must not see him
  // walk on without it.
  game.stepper().toBackground();
  expectMaxIsSeenWhereHeIs();
}

TEST_F(TwoGamesTest, HoweverHeMovesInTheDefenceAllSeeHimWhereHeIs) {
  annJoins(vmsg::ACT_GUARD, rules::kDefenceScene);
  enterDefence();
  runBoth(1);
  const auto run = [&](eng::Point direction) {
    steer(direction);
    runBoth(1.2);
    steer({});
  };
  // He cannot be attacked during a dodge, so being attackable again marks its end.
  const auto dodge = [&] {
    game.tap("dodge_layout/skill_button");
    ASSERT_TRUE(game.waitFor([] { return hero().IsAttackable(); }, 3));
  };
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"a run",
       [&] {
         run({1, 0});
       }},
      {"a dodge", dodge},
      {"a dodge under fire",
       [&] {
         // Dodges once onwards and once back against his run, with the fire held throughout.
         for (const eng::Point way : {eng::Point{1, 0}, eng::Point{-1, 0}}) {
           run({1, 0});
           holdFire();
           runBoth(0.5);
           game.tap("dodge_layout/skill_button");
           steer(way);
           runBoth(1.5);
           EXPECT_EQ(ann.sight().isOtherShooting, hero().isShooting());
           steer({});
           holdFire(false);
         }
       }},
      {"a second press before the gun is ready",
       [&] {
         run({1, 0});
         // The first press is let go after 0.05 seconds and the next comes 0.2 later. Whatever the
         // gun makes of that, Ann must see him fire exactly when he does.
         for (const double seconds : {0.05, 1.}) {
           holdFire(false);
           runBoth(0.2);
           holdFire();
           runBoth(seconds);
         }
         EXPECT_EQ(ann.sight().isOtherShooting, hero().isShooting());
         holdFire(false);
       }},
      {"a dodge and a shot",
       [&] {
         dodge();
         holdFire();
         runBoth(1);
         EXPECT_NEAR(ann.sight().other.x, max().own.x, 2);
         holdFire(false);
       }},
      {"a dodge and a skill",
       [&] {
         run({1, 0});
         dodge();
         // Full EP makes the skill available, and the two frames let its button take notice before
         // the tap.
         hero().setEP(hero().getMaxEP());
         game.step(2);
         game.tap("trick_layout/skill_button");
       }},
  };
  for (const auto& [way, go] : ways) {
    SCOPED_TRACE(way);
    go();
    expectMaxIsSeenWhereHeIs();
  }
}

TEST_F(TwoGamesTest, WhatHeDoesWithoutAnotherPressInTheDefenceIsSeenAsWell) {
  annJoins(vmsg::ACT_GUARD, rules::kDefenceScene);
  enterDefence();
  // Six monsters are three for each of two players, so the wave has come with both present.
  ASSERT_TRUE(game.waitFor([&] { return ann.order("step").hitPoints.size() == 6; }, 40));
  const auto expectSameFire = [&] {
    EXPECT_TRUE(hero().isShooting());
    EXPECT_TRUE(ann.sight().isOtherShooting);
    EXPECT_EQ(ann.sight().other.side, max().own.side);
  };

  // He runs past the monsters, and turns round.
  const auto turnsRound = [&] {
    ann.order("step");
    return max().own.side == -1;
  };
  holdFire();
  steer({1, 0});
  ASSERT_TRUE(game.waitFor(turnsRound, 10));
  steer({});
  runBoth(1);
  expectSameFire();

  // A dodge ends his fire, and a cast begins it again.
  game.tap("dodge_layout/skill_button");
  ASSERT_TRUE(game.waitFor([] { return hero().IsAttackable(); }, 3));
  runBoth(0.5);
  hero().setEP(hero().getMaxEP());
  game.step(2);
  // The fire button is still held from before the dodge, so the cast is what must set him firing
  // again, here and in Ann's game.
  game.tap("trick_layout/skill_button");
  runBoth(4);
  expectSameFire();
  holdFire(false);

  steer({-1, 0});
  runBoth(0.5);
  // He dies in the middle of a run, and Ann must see him stop where he fell.
  kill(hero());
  runBoth(2);
  EXPECT_NEAR(ann.sight().other.x, max().own.x, 2) << "he lies there";
}

TEST_F(TwoGamesTest, OneLosesHisLinkAndTheOtherPlaysOnWithHisMonsters) {
  // Ann enters first and alone, so the wave is hers; Max, who comes after it, has no monsters yet.
  annJoins(vmsg::ACT_GUARD, rules::kDefenceScene);
  ASSERT_TRUE(game.waitFor([&] { return !ann.order("step").hitPoints.empty(); }, 10));
  enterDefence();
  runBoth(2);
  ASSERT_EQ(max().otherHeroes, 1);
  ann.quit();
  settle();
  EXPECT_EQ(max().otherHeroes, 0);
  // Her three monsters must survive the loss of her link, since none of his stand in their lanes,
  // and from now on this game has to move them.
  ASSERT_EQ(monsters().size(), 3u);
  for (const CEnemy* const monster : monsters()) EXPECT_TRUE(monster->GetIsControlledByAI());
  EXPECT_TRUE(fightUntil([] { return monsters().empty(); }, 60));
  // The next wave must come as well, though one of the two players has gone.
  EXPECT_TRUE(game.waitFor([] { return !monsters().empty(); }, 10));
}

}  // namespace
