// Every stage, played by the auto fight of a player who has done each task and each stage once, and
// has bought nothing: no refill, no medicine, no revival. Each fight prints a line of how it went;
// VONDU_SEED=n in the environment plays them with other luck.
#include <cstdio>

#include "Classes/CfgMaster/DailyInstanceCfgMaster.h"
#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/TaskCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/login/UserObj.h"
#include "engine/app/Clock.h"
#include "engine/app/Director.h"
#include "engine/app/Random.h"
#include "server/roles/NewRole.h"
#include "server/roles/Profile.h"
#include "tests/arsenal/Belongings.h"
#include "tests/player/FightTest.h"

namespace {

constexpr float kShortest = 60, kLongest = 180;  // seconds
constexpr uint32_t kStagesOfAChapter = 15;
constexpr uint32_t kClogs = 4110, kCloak = 3210;

// What the tasks and the sure drops have brought by then, and what their materials make of it.
const struct {
  uint32_t fromStage;
  uint32_t pistolLevel;
  uint32_t vestLevel;  // 0: none
  std::vector<uint32_t> worn;
  std::vector<uint32_t> spareWeapons;
} kOutfits[] = {
    {1, 1, 0, {}, {}},  // as a new role comes
    {6, 4, 3, {}, {}},
    {11, 6, 4, {kClogs}, {kShotgun}},
    {16, 7, 6, {kClogs}, {kShotgun}},
    {21, 7, 6, {kClogs, kCloak}, {kShotgun}},
    {26, 8, 6, {kClogs, kCloak, kTooth}, {kShotgun}},
};

uint64_t expBefore(uint32_t stage) {
  uint64_t exp = 0;
  for (const auto& task : the<TaskCfgMaster>().rows()) {
    const vo::Target& target = task.tasktarget();
    if (target.targettype() == vmsg::TASK_TARGET_STAGE && target.r1() >= stage) break;
    exp += task.award().exp();
  }
  for (const auto& row : the<CWarMapCfgMaster>().rows()) exp += row.id() < stage ? row.exp() : 0;
  return exp;
}

server::Role roleBefore(uint32_t stage) {
  server::Role role = server::newRole(1, "Max");
  server::give(role, server::Thing{vmsg::THING_EXP, 0, expBefore(stage)});
  const auto* outfit = std::end(kOutfits) - 1;
  while (outfit->fromStage > stage) --outfit;
  inHand(role).set_level(outfit->pistolLevel);
  if (outfit->vestLevel > 0) wear(role, kVest, outfit->vestLevel);
  for (const uint32_t piece : outfit->worn) wear(role, piece);
  for (const uint32_t weapon : outfit->spareWeapons) role.add_weapon_array(addWeapon(role, weapon));
  return role;
}

struct Outcome {
  bool isWon = false;
  float seconds = 0;
  // In percent of the hero's hit points.
  double hpLeft = 100;
  double hpAtWorst = 100;
  double hpLost = 0;  // all blows together; he heals in between
  float secondsOfFire = 0;
};

// Five stages in a row, as they lie between two bosses.
struct Stretch {
  FightType type;
  uint32_t first;
};
constexpr uint32_t kStretch = 5;

class BalanceTest : public FightTest {
protected:
  void SetUp() override { enterField(); }

  void enterWith(const server::Role& role, FightType type, uint32_t stage) {
    the<UserObj>().info.level = static_cast<int>(role.player().level());
    the<UserObj>().updateUserDetailInfo(server::detailInfo(role));
    const char* const seed = std::getenv("VONDU_SEED");
    eng::random().seed(stage + (seed ? 100 * static_cast<unsigned>(std::atoi(seed)) : 0));
    jumpIntoStage(type, stage,
                  type == FightType::ELITE_STAGE
                      ? the<EliteWarMapCfgMaster>().getEliteWarMapCfg(stage)->mapid()
                      : the<CWarMapCfgMaster>().GetWarMapCfgByID(stage)->mapid());
  }

  // Neither drawn nor heard by the server, which makes it cheap.
  static void step(float seconds) {
    eng::clock().advance(seconds);
    eng::director().frame(seconds);
    eng::emptyReleasePool();
  }
  // It pauses when it wants to sell something.
  static bool isDecided() {
    return scene().isFightOver() || scene().isFightPaused() || hero().checkIsDied();
  }

  Outcome autoFight(const server::Role& role, FightType type, uint32_t stage) {
    constexpr float kFrame = 1.f / 30;
    enterWith(role, type, stage);
    scene().control().startAutoFight();
    Outcome outcome;
    while (!isDecided()) {
      step(kFrame);
      const double hp = 100.0 * hero().getHP() / hero().getMaxHP();
      outcome.hpLost += std::max(std::exchange(outcome.hpLeft, hp) - hp, 0.0);
      outcome.hpAtWorst = std::min(outcome.hpAtWorst, hp);
      if (hero().isShooting()) outcome.secondsOfFire += kFrame;
    }
    outcome.isWon = hero().getMyState() == ActionState::WINNING;
    outcome.seconds = scene().fightTime();
    std::printf(
        "%s %2u, level %2u: %s in %3.0f s, %3.0f s of fire; health %3.0f%% left, "
        "%3.0f%% at worst, %3.0f%% lost\n",
        type == FightType::ELITE_STAGE ? "elite" : "stage", stage, role.player().level(),
        outcome.isWon ? "won " : "LOST", outcome.seconds, outcome.secondsOfFire, outcome.hpLeft,
        outcome.hpAtWorst, outcome.hpLost);
    return outcome;
  }
};

TEST_F(BalanceTest, TheSameHeroSuffersMoreAsTheStagesGoOn) {
  const server::Role veteran = roleBefore(2 * kStagesOfAChapter + 1);
  double before = 0;
  for (const uint32_t stage : {1, 15, 30}) {
    const double lost = autoFight(veteran, FightType::STAGE, stage).hpLost;
    EXPECT_GT(lost, before) << stage;
    before = lost;
  }
}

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

// The parameter is the dungeon's key.
class DungeonTest : public BalanceTest, public testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(Key, DungeonTest, testing::Values(1, 2, 3));

TEST_P(DungeonTest, EachLevelIsWonWithThePowerThatItAsksFor) {
  constexpr uint32_t kOpensBefore = 15, kLastStage = 30;
  for (const auto& level : the<DailyInstanceCfgMaster>().getOneCfg(GetParam())->todayinstances()) {
    uint32_t stage = kOpensBefore;
    server::Role role = roleBefore(stage);
    while (server::detailInfo(role).fightpower() < level.fp()) {
      if (stage <= kLastStage)
        role = roleBefore(++stage);
      else
        role.mutable_player()->set_level(role.player().level() + 1);
    }
    EXPECT_TRUE(autoFight(role, FightType::DAILY_INSTANCE, level.instanceid()).isWon)
        << level.instanceid();
  }
}

class StretchTest : public BalanceTest, public testing::WithParamInterface<Stretch> {
protected:
  static FightType type() { return GetParam().type; }
  // An elite chapter opens with the last stage of the normal one.
  static server::Role roleFor(uint32_t stage) {
    if (type() == FightType::STAGE) return roleBefore(stage);
    return roleBefore(
        the<EliteWarMapCfgMaster>().getEliteWarMapCfg(stage)->warid() * kStagesOfAChapter + 1);
  }
};

constexpr Stretch kStretches[] = {
    {FightType::STAGE, 1},       {FightType::STAGE, 6},       {FightType::STAGE, 11},
    {FightType::STAGE, 16},      {FightType::STAGE, 21},      {FightType::STAGE, 26},
    {FightType::ELITE_STAGE, 1}, {FightType::ELITE_STAGE, 6},
};
INSTANTIATE_TEST_SUITE_P(From, StretchTest, testing::ValuesIn(kStretches), [](const auto& info) {
  return (info.param.type == FightType::STAGE ? "Stage" : "Elite") +
         std::to_string(info.param.first);
});

TEST_P(StretchTest, TheAutoFightWinsInOneToThreeMinutes) {
  for (uint32_t stage = GetParam().first; stage < GetParam().first + kStretch; ++stage) {
    const Outcome outcome = autoFight(roleFor(stage), type(), stage);
    EXPECT_TRUE(outcome.isWon) << stage;
    EXPECT_GE(outcome.seconds, kShortest) << stage;
    EXPECT_LE(outcome.seconds, kLongest) << stage;
  }
}

// Where he arrives nobody comes, and the time limit ends it. So he takes some steps first.
TEST_P(StretchTest, WhoWalksInAndDoesNothingIsBeaten) {
  constexpr float kFrame = 0.1f;
  for (uint32_t stage = GetParam().first; stage < GetParam().first + kStretch; ++stage) {
    enterWith(roleFor(stage), type(), stage);
    hero().WalkTo(scene().getStageRect().middle());
    while (!isDecided()) step(kFrame);
    // Weak ones may need longer than the time limit.
    EXPECT_LT(hero().getHP(), hero().getMaxHP() / 2) << stage;
    std::printf("idle %2u: %s after %3.0f s\n", stage, hero().checkIsDied() ? "falls" : "STANDS",
                scene().fightTime());
  }
}

}  // namespace
