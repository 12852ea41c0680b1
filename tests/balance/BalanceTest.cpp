// Who wins where: growth is needed, and so is skill.
#include "tests/balance/Balance.h"

#include "Classes/CfgMaster/DailyInstanceCfgMaster.h"
#include "Classes/CfgMaster/TaskCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "server/roles/Awards.h"
#include "server/roles/NewRole.h"

namespace {

constexpr float kShortest = 40, kLongest = 240;  // seconds

// Goes through the tasks in order and gives the role nothing but experience: first from the stages
// a task asks for, then from its award. The level is checked before both, so it must come from
// earlier tasks. The count of won stages carries over, so each stage pays once: with 1 won and a
// target of 3, stages 2 and 3 are added.
TEST_F(BalanceTest, NoTaskAsksForMoreLevelsThanTheWayToItBrings) {
  server::Role role = server::newRole(1, "Max");
  const auto earn = [&](uint64_t exp) { give(role, server::Thing{vmsg::THING_EXP, 0, exp}); };
  uint32_t won = 0;
  for (const auto& task : the<TaskCfgMaster>().rows()) {
    EXPECT_GE(role.player().level(), task.level()) << task.taskname();
    const vo::Target& target = task.tasktarget();
    while (target.targettype() == vmsg::TASK_TARGET_STAGE && won < target.r1())
      earn(the<CWarMapCfgMaster>().GetWarMapCfgByID(++won)->exp());
    earn(task.award().exp());
  }
}

struct Row {
  const char* name;
  Play play;
  bool hasGrown;
  uint32_t first, last, step;  // stages
  bool wins;
};
// The name becomes part of the test's name, so it must be unique and made of letters and digits.
// The last stage is included: 15, 30, 5 means stages 15, 20, 25 and 30.
constexpr Row kRows[] = {
    {"ANewcomerHoldsFire", Play::HOLDS_FIRE, false, 1, 4, 1, true},
    {"WhoOnlyStandsThere", Play::IDLE, true, 1, 30, 1, false},
    {"HeldFireIsNotEnoughForBosses", Play::HOLDS_FIRE, true, 15, 30, 5, false},
    {"LevelsAloneLoseBeforeStage15", Play::SKILLED, false, 14, 14, 1, false},
    {"GrownInTheFirstChapter", Play::SKILLED, true, 1, 15, 1, true},
    {"GrownInTheSecondChapter", Play::SKILLED, true, 16, 30, 1, true},
};

class StagesTest : public BalanceTest, public testing::WithParamInterface<Row> {};
INSTANTIATE_TEST_SUITE_P(Who, StagesTest, testing::ValuesIn(kRows),
                         [](const auto& info) { return info.param.name; });

TEST_P(StagesTest, WinsOrLoses) {
  const Row& row = GetParam();
  for (uint32_t stage = row.first; stage <= row.last; stage += row.step) {
    SCOPED_TRACE("stage " + std::to_string(stage));
    // Needed for the rows without growth too: their hero gets the level of the grown one, so that
    // only the gear and the other growth differ.
    const server::Role grown = roadHero(stage);
    const Outcome outcome = fight(row.hasGrown ? grown : firstGearHero(grown.player().level()),
                                  FightType::STAGE, stage, row.play);
    EXPECT_EQ(outcome.isWon, row.wins);
    if (!row.wins) {
      EXPECT_LT(outcome.hpAtWorst, 50);  // it is not the time limit that beats him
      continue;
    }
    EXPECT_GE(outcome.seconds, kShortest);
    EXPECT_LE(outcome.seconds, kLongest);
    EXPECT_LT(outcome.leftAlone, 15);
  }
}

// The road comes there with levels 16 and 18. One fight in a dozen goes well all the same.
TEST_F(BalanceTest, LevelsDoNotStandInForGear) {
  constexpr uint32_t kLevel = 31;
  constexpr int kFights = 3;
  for (const uint32_t stage : {25, 30}) {
    int won = 0;
    for (int i = 0; i < kFights; ++i)
      won += fight(firstGearHero(kLevel), FightType::STAGE, stage, Play::SKILLED).isWon;
    // If one fight in twelve goes well, two or more wins out of three happen in about 2 percent of
    // runs, so a single win is let through.
    EXPECT_LE(won, 1) << "stage " << stage;
  }
}

// One fight may go well or badly: what counts is the middle one of many, which luck still moves by
// five percent either way.
TEST_F(BalanceTest, BossesAreBeatenNarrowly) {
  constexpr uint32_t kFirst = 5, kLast = 30, kStep = 5;
  // A pass covers six stages and the count is checked only between passes, so this has to be a
  // multiple of six: 18 is three passes. Otherwise the index below would miss the middle.
  constexpr size_t kFights = 18;
  std::vector<double> lowest;
  size_t threeStars = 0;
  while (lowest.size() < kFights) {
    for (uint32_t stage = kFirst; stage <= kLast; stage += kStep) {
      const Outcome outcome = fight(roadHero(stage), FightType::STAGE, stage, Play::SKILLED);
      lowest.push_back(outcome.hpAtWorst);
      threeStars += outcome.stars == 3;
    }
  }
  std::ranges::sort(lowest);
  // Index 9 of 18 sorted values is the upper of the two in the middle.
  EXPECT_GT(lowest[kFights / 2], 15);
  EXPECT_LT(lowest[kFights / 2], 60);
  EXPECT_LT(threeStars, kFights / 3);
}

// One role fights all three stages, so the losses are percentages of the same hit points and can
// be compared. Adding up all blows keeps healing from hiding the difference.
TEST_F(BalanceTest, TheSameHeroSuffersMoreAsTheStagesGoOn) {
  const server::Role veteran = roadHero(31);

  double before = -1;  // the first may not even scratch him
  for (const uint32_t stage : {1, 15, 30}) {
    const double lost = fight(veteran, FightType::STAGE, stage, Play::SKILLED).hpLost;
    EXPECT_GT(lost, before) << "stage " << stage;
    before = lost;
  }
}

// The parameter is the dungeon's key.
class DungeonTest : public BalanceTest, public testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(Key, DungeonTest, testing::Values(1, 2, 3));

// The same hero goes on from level to level and stops growing once his power reaches what the
// level asks for, so he has little to spare. The 60 days are counted anew for each level. A day is
// a single new stage, or a full playDay() when no stage can be won.
TEST_P(DungeonTest, EachLevelIsWonWithThePowerThatItAsksFor) {
  FreePlayer hero = freePlayer("Dana");
  for (const auto& level : the<DailyInstanceCfgMaster>().getOneCfg(GetParam())->todayinstances()) {
    const uint32_t id = level.instanceid();
    for (int day = 1; hero.power() < level.fp(); ++day) {
      ASSERT_LE(day, 60) << "his power is " << hero.power() << " of " << level.fp();
      hero.sleep();
      if (!hero.winNextStage()) hero.playDay();
      hero.grow();
    }
    EXPECT_TRUE(fight(hero.role(), FightType::DAILY_INSTANCE, id, Play::SKILLED).isWon) << id;
  }
}

// Only the two ends of each range are fought. The newcomer must win the first, which shows that
// the last is beyond his strength and not closed to him altogether.
TEST_F(BalanceTest, EliteStagesAndDungeonsWaitForTheSecondWeek) {
  const struct {
    FightType type;
    uint32_t first, last;
  } cases[] = {{FightType::ELITE_STAGE, 1, 10}, {FightType::DAILY_INSTANCE, 12011, 12014}};
  const server::Role newcomer = heroOfDay(1);
  const server::Role veteran = heroOfDay(14);
  for (const auto& [type, first, last] : cases) {
    EXPECT_TRUE(fight(newcomer, type, first, Play::SKILLED).isWon) << first;
    EXPECT_FALSE(fight(newcomer, type, last, Play::SKILLED).isWon) << last;
    EXPECT_TRUE(fight(veteran, type, last, Play::SKILLED).isWon) << last;
  }
}

}  // namespace
