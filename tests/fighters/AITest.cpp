#include "Classes/game/fight/ai/SkillChoice.h"
#include "tests/fighters/Yard.h"

using namespace eng;

namespace {

class AITest : public Yard {
protected:
  CEnemy& addThinker(uint32_t ai, Point place) {
    vo::MonsterCfg row = monsterRow(kGrunt);
    row.set_aiid(ai);
    return addMonster(row, place);
  }
  CMainHero& addSteered(uint32_t ai, uint32_t party, Point place) {
    CQStageEntityObj record = heroRecord();
    record.RoleParty = party;
    CMainHero& other = addHero(place, record);
    other.mind.AIType = ai;
    other.setIsControlledByAI(true);
    return other;
  }

  CMainHero& hero = addHero({300, 140});
};

TEST_F(AITest, TheSkillIsChosenByPriorityReachAndCondition) {
  const struct {
    std::vector<uint32_t> skills;
    Point gap;
    uint64_t hp;
    uint32_t chosen;
  } cases[] = {
      {{1001}, {90, 60}, 100, 1001},
      {{1001}, {91, 0}, 100, 0},
      {{1001}, {0, 61}, 100, 0},
      {{1001, 20001}, {50, 0}, 100, 20001},
      {{1015}, {499, 0}, 100, 0},
      {{1015}, {500, 0}, 100, 1015},
      {{1016}, {0, 0}, 100, 0},
      {{1016}, {5000, 0}, 10, 1016},
      {{101, 999999, 1001}, {50, 0}, 100, 1001},  // too dear, and unknown
  };
  CEnemy& grunt = addThinker(AI_NONE, {});
  game.run(26);
  for (const auto& c : cases) {
    grunt.skills().InitSkills(c.skills);
    grunt.setHP(c.hp);
    EXPECT_EQ(CInstanceUtils::FindAtkSkill(grunt, c.gap).value_or(0), c.chosen) << &c - cases;
  }
}

TEST_F(AITest, EachBehaviourGoesItsOwnWay) {
  constexpr Point kStart{1000, 140};
  const struct {
    uint32_t ai;
    bool attacks;
    bool (*ends)(Point place, float facing);
  } cases[] = {
      {AI_AT_WILL, true,
       [](Point p, float f) {
         return p.distance({370, 140}) < 40 && f < 0;
       }},
      {AI_MARCH, true, [](Point p, float) { return p.x < 200 && p.y == 140; }},
      {AI_MARCH_ON_BASE, true, [](Point p, float) { return p.x < 200 && p.y == 140; }},
      {AI_MARCH_PEACEFULLY, false, [](Point p, float) { return p.x < 0; }},
      {AI_STAND_STILL, false, [](Point p, float f) { return p.x == 1000 && f > 0; }},
      {AI_STAND_FACING_LEFT, false, [](Point p, float f) { return p.x == 1000 && f < 0; }},
      {AI_RANDOM_MOVE, false, [](Point p, float) { return p.x != 1000 && p.x < 1280; }},
      {AI_MOVE_AROUND, false, [](Point p, float) { return p.x != 1000 && p.x > 500; }},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.ai);
    CEnemy& monster = addThinker(c.ai, kStart);
    Ear casts(monster, CEnemy::SKILL_CAST_FRAME);
    think(10);
    EXPECT_TRUE(!c.attacks || casts.times > 0);
    EXPECT_TRUE(c.ai != AI_MARCH_PEACEFULLY || casts.times == 0);
    EXPECT_TRUE(c.ends(monster.position(), monster.facing()))
        << monster.position().x << " " << monster.position().y;
    removeFighter(monster);
  }
}

TEST_F(AITest, APatrolComesForTheHeroOnlyOnItsOwnGround) {
  CEnemy& guard = addThinker(AI_PATROL, {1500, 140});
  guard.mind.PatrolArea = 150;
  Ear casts(guard, CEnemy::SKILL_CAST_FRAME);
  think(5);
  EXPECT_GT(guard.position().x, 1000);
  hero.SetEnityPosition(guard.position() - Point{140, 0});
  think(5);
  EXPECT_GT(casts.times, 0);
}

TEST_F(AITest, WhoKeepsHisDistanceHaltsBesideTheHeroAndNotBeforeHim) {
  constexpr uint32_t kBomber = 506;
  hero.setIsInvincible(true);  // nobody strikes meanwhile
  for (const auto& [x, goesOn] : {std::pair{310.f, true}, {450.f, false}}) {
    CEnemy& bomber = addMonster(kBomber, {x, 100});
    bomber.WalkTo({x, 0});
    think(0.3);
    EXPECT_EQ(bomber.IsWalking(), goesOn) << x;
    removeFighter(bomber);
  }
}

TEST_F(AITest, AWarshipKeepsLevelWithAHeroInSightUpToItsCeiling) {
  CEnemy& ship = addThinker(AI_WARSHIP, {1300, 20});
  hero.SetEnityPosition({300, 280});
  think(5);
  EXPECT_EQ(ship.position().y, 20);
  hero.SetEnityPosition({400, 280});
  think(5);
  EXPECT_EQ(ship.position(), (Point{1300, 168}));
}

TEST_F(AITest, TheFallenLeaveTheStageButNotThePlayersHero) {
  hero.setIsControlledByAI(true);
  hero.Die();
  addThinker(AI_AT_WILL, {900, 0}).Die();
  think(2);
  EXPECT_EQ(fighters.size(), 1u);
  EXPECT_TRUE(fighters.contains(hero));
}

TEST_F(AITest, AnOpponentComesNearAndFiresAndRestsInTurns) {
  CMainHero& opponent = addSteered(AI_AT_WILL, ROLE_PARTY_ENEMY, {1200, 140});
  const std::pair<double, bool> turns[] = {
      {2.5, false}, {3, true}, {3, true}, {2, false}, {3, true}};
  for (const auto& [seconds, shoots] : turns) {
    think(seconds);
    EXPECT_EQ(opponent.isShooting(), shoots) << opponent.clock();
  }
  EXPECT_LT(opponent.position().distance(hero.position()), opponent.gun().GetBulletShootDistance());
}

TEST_F(AITest, ACompanionKeepsUpAndShootsAtWhatIsNear) {
  CMainHero& companion = addSteered(AI_PROTECTOR, ROLE_PARTY_PLAYER, {1500, 100});
  Ear shots(companion, CMainHero::FIRE_EVENT);
  think(6);
  EXPECT_LT(companion.position().distance(hero.position()), 500);
  shots.times = 0;
  addThinker(AI_STAND_STILL, {900, 140});
  think(3);
  EXPECT_GT(shots.times, 1);
  EXPECT_EQ(companion.facing(), 1);
}

TEST_F(AITest, TheAutomaticHeroTakesAimAtATargetWhereverItStands) {
  hero.mind.AIType = AI_AUTO_HERO;
  hero.setIsControlledByAI(true);
  for (const Point place : {Point{1800, 20}, {1250, 260}, {1900, 140}, {20, 0}, {960, 200}}) {
    SCOPED_TRACE(place.x);
    CEnemy& target = addThinker(AI_STAND_STILL, place);
    think(8);
    const Point way = place - hero.position();
    EXPECT_TRUE(hero.isShooting());
    EXPECT_GT(way.x * hero.facing(), 0);
    EXPECT_LE(std::abs(way.x), hero.gun().GetBulletShootDistance());
    EXPECT_LE(std::abs(way.y), 20);
    removeFighter(target);
  }
  think(1);
  EXPECT_FALSE(hero.isShooting());
  EXPECT_GT(hero.getVelocity().x, 0);
}

TEST_F(AITest, TheAutomaticHeroBacksOffToWhereNothingStands) {
  hero.mind.AIType = AI_AUTO_HERO;
  hero.setIsControlledByAI(true);
  const float range = static_cast<float>(hero.gun().GetBulletShootDistance());
  const Point target{900, 140};
  hero.SetEnityPosition(target + Point{100, 0});
  block = {target + Point{range / 2, -10}, {range / 2, 20}};
  addThinker(AI_STAND_STILL, target);
  think(4);
  EXPECT_GT(hero.position().x - target.x, range / 2);
  EXPECT_FALSE(block.contains(hero.position()));
}

TEST_F(AITest, TheAutomaticHeroAsksForAnotherWeaponAndLetsGoOfTheFireWhenThePlayerTakesOver) {
  hero.mind.AIType = AI_AUTO_HERO;
  hero.setIsControlledByAI(true);
  hero.gun().setIsBulletLimit(true);
  hero.gun().setBulletTime(0);
  addThinker(AI_STAND_STILL, {800, 140});
  think(1);
  EXPECT_GT(weaponChanges, 0);
  hero.setIsControlledByAI(false);
  think(1);
  EXPECT_FALSE(hero.isShooting());
}

}  // namespace
