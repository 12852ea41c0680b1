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
    server::Player& maker = otherPlayer("Ann", [&](server::Role& role) {
      role.mutable_player()->set_level(max.player().level());
      role.mutable_player()->set_showid(2);
      *role.mutable_task() = max.task();
    });
    const uint32_t uin = maker.uin;
    maker.leave();

    ann.order("account Ann");
    runBoth(2);
    ann.order("role " + std::to_string(uin));
    waitForAnnIn(max.player().sceneid());
  }

  Sight max() const { return Sight::of(game); }

  void runBoth(double seconds) {
    game.waitFor(
        [&] {
          ann.order("step");
          return false;
        },
        seconds);
  }
  bool bothFightUntil(const std::function<bool()>& condition, double seconds) {
    return fightUntil(
        [&] {
          ann.order("fight");
          return condition();
        },
        seconds);
  }
  void waitForAnnIn(unsigned scene) {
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
    EXPECT_FALSE(max().hitPoints.empty());
  }

  SecondGame ann;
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
  hitBoss(giant, static_cast<uint32_t>(max().hitPoints.at(0) - 300));
  ASSERT_TRUE(bothFightUntil([&] { return max().isOver && ann.sight().isOver; }, 60));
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
  bothFightUntil([&, frames = 0]() mutable { return ++frames == 40; }, 5);
  savePictures("defence_together");
  expectAgreement();
  for (const auto& [id, x] : max().places) EXPECT_NEAR(x, ann.sight().places.at(id), 40) << id;

  const auto haveEnded = [&] { return ann.order("step").isOver && max().isOver; };
  ASSERT_TRUE(game.waitFor(haveEnded, 300));
  EXPECT_EQ(max().words, TextStr(106));
  EXPECT_EQ(ann.sight().words, TextStr(106));
}

TEST_F(TwoGamesTest, OneLosesHisLinkAndTheOtherPlaysOnWithHisMonsters) {
  annJoins(vmsg::ACT_GUARD, rules::kDefenceScene);
  ASSERT_TRUE(game.waitFor([&] { return !ann.order("step").hitPoints.empty(); }, 10));
  enterDefence();
  runBoth(2);
  ASSERT_EQ(max().otherHeroes, 1);
  ann.quit();
  settle();
  EXPECT_EQ(max().otherHeroes, 0);
  ASSERT_EQ(monsters().size(), 3u);
  for (const CEnemy* const monster : monsters()) EXPECT_TRUE(monster->GetIsControlledByAI());
  EXPECT_TRUE(fightUntil([] { return monsters().empty(); }, 60));
  EXPECT_TRUE(game.waitFor([] { return !monsters().empty(); }, 10));
}

}  // namespace
