/*
 * Puts a hero and fighters with a chosen AI kind on a bare yard, lets time pass with think and
 * then judges where each has ended up, which way it faces and whether it cast or fired. The kind
 * goes in through the monster's table row or, for a hero, through mind.AIType before the AI takes
 * control. An Ear attached to a fighter counts one of its events. The hero at 300, 140 is the
 * point of reference for most of the distances in the tests.
 */
#include "Classes/game/fight/ai/SkillChoice.h"
#include "tests/fighters/Yard.h"

using namespace eng;

namespace {

class AITest : public Yard {
protected:
  // Changes the AI id in a copy of the grunt's row, so that two thinkers differ in nothing but
  // their behaviour and the table keeps its own value.
  CEnemy& addThinker(uint32_t ai, Point place) {
    vo::MonsterCfg row = monsterRow(kGrunt);
    row.set_aiid(ai);
    return addMonster(row, place);
  }
  // The party has to be in the record before the hero is made from it. The AI kind is set before
  // control is handed over.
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

// Skill 1001 shows that reach is tested on each axis and includes its limit: 125 across with 60 up
// is chosen, 126 or 61 is not. Skill 1015 has a least distance instead, refused at 499 and chosen
// at 500. Skill 1016 depends on health alone here: refused at 100 hit points even with no gap,
// chosen at 10 from 5000 away.
TEST_F(AITest, TheSkillIsChosenByPriorityReachAndCondition) {
  const struct {
    std::vector<uint32_t> skills;
    Point gap;
    uint64_t hp;
    // 0 stands for no skill at all, because the empty optional is read with value_or(0).
    uint32_t chosen;
  } cases[] = {
      {{1001}, {125, 60}, 100, 1001},
      {{1001}, {126, 0}, 100, 0},
      {{1001}, {0, 61}, 100, 0},
      {{1001, 20002}, {50, 0}, 100, 20002},
      {{1015}, {499, 0}, 100, 0},
      {{1015}, {500, 0}, 100, 1015},
      {{1016}, {0, 0}, 100, 0},
      {{1016}, {5000, 0}, 10, 1016},
      {{101, 999999, 1001}, {50, 0}, 100, 1001},  // too dear, and unknown
  };
  CEnemy& grunt = addThinker(AI_NONE, {});
  game.run(26);
  for (const auto& c : cases) {
    // One grunt serves all rows, so both his skills and his hit points are set anew before each
    // question.
    grunt.skills().InitSkills(c.skills);
    grunt.setHP(c.hp);
    EXPECT_EQ(CInstanceUtils::FindAtkSkill(grunt, c.gap).value_or(0), c.chosen)
        << testing::PrintToString(c.skills) << " at " << c.gap.x << ", " << c.gap.y;
  }
}

TEST_F(AITest, EachBehaviourGoesItsOwnWay) {
  constexpr Point kStart{1000, 140};
  const struct {
    const char* what;
    uint32_t ai;
    // True demands at least one cast. False demands nothing by itself; that no cast happens is
    // checked for the peaceful march alone.
    bool attacks;
    bool (*ends)(Point place, float facing);
  } cases[] = {
      {"at will", AI_AT_WILL, true,
       [](Point p, float f) {
         // The place is 100 to the right of the hero and on his level, and a negative facing means
         // that the monster looks left, towards him.
         return p.distance({400, 140}) < 30 && f < 0;
       }},
      {"a march", AI_MARCH, true, [](Point p, float) { return p.x < 200 && p.y == 140; }},
      {"a march on the base", AI_MARCH_ON_BASE, true,
       [](Point p, float) { return p.x < 200 && p.y == 140; }},
      {"a peaceful march", AI_MARCH_PEACEFULLY, false, [](Point p, float) { return p.x < 0; }},
      {"standing still", AI_STAND_STILL, false,
       [](Point p, float f) { return p.x == 1000 && f > 0; }},
      {"standing, facing left", AI_STAND_FACING_LEFT, false,
       [](Point p, float f) { return p.x == 1000 && f < 0; }},
      {"a random walk", AI_RANDOM_MOVE, false,
       [](Point p, float) { return p.x != 1000 && p.x < 1280; }},
      {"moving around", AI_MOVE_AROUND, false,
       [](Point p, float) { return p.x != 1000 && p.x > 500; }},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    CEnemy& monster = addThinker(c.ai, kStart);
    Ear casts(monster, CEnemy::SKILL_CAST_FRAME);
    think(10);
    EXPECT_TRUE(!c.attacks || casts.times > 0);
    EXPECT_TRUE(c.ai != AI_MARCH_PEACEFULLY || casts.times == 0);
    EXPECT_TRUE(c.ends(monster.position(), monster.facing()))
        << monster.position().x << " " << monster.position().y;
    // Taken away so that the next behaviour starts with only the hero on the yard.
    removeFighter(monster);
  }
}

TEST_F(AITest, APatrolComesForTheHeroOnlyOnItsOwnGround) {
  CEnemy& guard = addThinker(AI_PATROL, {1500, 140});
  guard.mind.PatrolArea = 150;
  Ear casts(guard, CEnemy::SKILL_CAST_FRAME);
  think(5);
  EXPECT_GT(guard.position().x, 1000);
  // Counted from where the guard stands now, since he may have walked meanwhile. The 140 between
  // them is less than his PatrolArea of 150, while at the start they were 1200 apart.
  hero.SetEnityPosition(guard.position() - Point{140, 0});
  think(5);
  EXPECT_GT(casts.times, 0);
}

// Each start is 40 beside the hero and 40 off his level. The monster has to end 100 away on the
// side where he already stood, and level with the hero: from 340 he goes to 400, from 260 to 200.
TEST_F(AITest, WhoeverStandsOnTheHeroStepsOffToTheSideAndStrikesFromThere) {
  for (const auto& [start, end] :
       {std::pair<Point, Point>{{340, 100}, {400, 140}}, {{260, 180}, {200, 140}}}) {
    SCOPED_TRACE(start.x);
    CEnemy& monster = addThinker(AI_AT_WILL, start);
    monster.skills().startCooling();
    Ear casts(monster, CEnemy::SKILL_CAST_FRAME);
    think(5);
    EXPECT_GT(casts.times, 0);
    EXPECT_LT(monster.position().distance(end), 10);
    removeFighter(monster);
  }
}

TEST_F(AITest, AWarshipKeepsLevelWithAHeroInSightUpToItsCeiling) {
  CEnemy& ship = addThinker(AI_WARSHIP, {1300, 20});
  hero.SetEnityPosition({300, 280});
  think(5);
  EXPECT_EQ(ship.position().y, 20);
  hero.SetEnityPosition({400, 280});
  think(5);
  // At 1000 apart the ship stayed at height 20, at 900 it climbs. It stops at 168 although the
  // hero is at 280, and it doesn't move sideways.
  EXPECT_EQ(ship.position(), (Point{1300, 168}));
}

TEST_F(AITest, TheFallenLeaveTheStageButNotThePlayersHero) {
  // The hero is under AI control as well, so it is not the lack of an AI that keeps him among the
  // fighters.
  hero.setIsControlledByAI(true);
  hero.Die();
  addThinker(AI_AT_WILL, {900, 0}).Die();
  think(2);
  EXPECT_EQ(fighters.size(), 1u);
  EXPECT_TRUE(fighters.contains(hero));
}

TEST_F(AITest, AnOpponentComesNearAndFiresAndRestsInTurns) {
  CMainHero& opponent = addSteered(AI_AT_WILL, ROLE_PARTY_ENEMY, {1200, 140});
  // The seconds add up, so he is looked at after 2.5, 5.5, 8.5, 10.5 and 13.5 seconds. What he
  // does between these moments is not checked.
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
  // Shots fired on the way to the hero must not count for the target that comes next.
  shots.times = 0;
  addThinker(AI_STAND_STILL, {900, 140});
  think(3);
  EXPECT_GT(shots.times, 1);
  // He was less than 500 from the hero at 300, so the target at 900 is to his right.
  EXPECT_EQ(companion.facing(), 1);
}

TEST_F(AITest, AnOpponentNeedsTheEnergyOfHisSkillAndKeepsIt) {
  CMainHero& opponent = addSteered(AI_AT_WILL, ROLE_PARTY_ENEMY, {600, 140});
  Ear casts(opponent, CMainHero::SKILL_CAST_FRAME);
  // One point short of the 60 that his skill needs, which keeps him from casting for the whole six
  // seconds.
  opponent.setEP(59);
  think(6);
  EXPECT_EQ(casts.times, 0);
  opponent.setEP(60);
  think(8);
  EXPECT_GT(casts.times, 1);
  EXPECT_EQ(opponent.getEP(), 60);
}

// Too far, too near, and in between he does not move.
TEST_F(AITest, TheAutomaticHeroKeepsHisDistanceToATarget) {
  hero.mind.AIType = AI_AUTO_HERO;
  hero.setIsControlledByAI(true);
  const auto range = static_cast<float>(hero.gun().GetBulletShootDistance());
  const struct {
    // All three are x positions. With a range of 600, the first row has the target at 700 and
    // sends him from 900 to 1100, so he ends 400 away, two thirds of the range. In the third row
    // he can't back off from 200, so he runs past the target at 400 and stops at 800, again 400
    // away. At 0.8 of the range he stays put.
    float from, target, end;
  } cases[] = {
      {900, 900 - range / 3, 900 + range / 3},
      {900, 900 + range / 3, 900 - range / 3},
      {200, 200 + range / 3, 200 + range},  // no room behind him
      {900, 900 - range * 0.8f, 900},
  };
  for (const auto& [from, at, end] : cases) {
    SCOPED_TRACE(at);
    hero.SetEnityPosition({from, 140});
    CEnemy& target = addThinker(AI_STAND_STILL, {at, 100});
    think(4);
    EXPECT_NEAR(hero.position().x, end, 10);
    EXPECT_TRUE(hero.isShooting());
    // The product is positive only if he faces the target, whichever side it is on.
    EXPECT_GT((at - hero.position().x) * hero.facing(), 0);
    removeFighter(target);
  }
  CEnemy& target = addThinker(AI_STAND_STILL, {60, 140});
  hero.SetEnityPosition({1800, 140});
  think(5);
  EXPECT_LE(hero.position().x - 60, range);
  EXPECT_TRUE(hero.isShooting());
  removeFighter(target);
  // With nobody left to shoot at he lets go of the fire and goes on to the right.
  think(1);
  EXPECT_FALSE(hero.isShooting());
  EXPECT_GT(hero.getVelocity().x, 0);
}

TEST_F(AITest, TheAutomaticHeroAsksForAnotherWeaponAndLetsGoOfTheFireWhenThePlayerTakesOver) {
  hero.mind.AIType = AI_AUTO_HERO;
  hero.setIsControlledByAI(true);
  // Bullets are limited and BulletTime is 0, which is the state that makes him ask for another
  // weapon.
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
