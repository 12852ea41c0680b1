/*
 * Drives single monsters through hits, deaths, sleep, walking, dashes, leaps and scaling, and
 * checks the state, events and figure that come out. A test sets a monster on the Yard, hangs an
 * Ear on it where an event matters, gives an order and lets frames pass. Most of the time comes
 * from game.run() or game.step(), which leave the AI out, so a monster does just what the test
 * asks of it.
 */
#include "Classes/basic/map/Placements.h"
#include "tests/fighters/Yard.h"

using namespace eng;
using enum ActionState;

namespace {

class MonsterTest : public Yard {
protected:
  CEnemy& addAppearing(MONSTER_APPEAR_TYPE type, const vo::MonsterCfg& row = monsterRow(kGrunt)) {
    const auto placement = make<CEnemyData>();
    placement->Type = type;
    return addMonster(row, {600, 100}, placement);
  }
  // A figure that can only stand.
  vo::MonsterCfg statue() {
    // The row keeps the grunt's values and changes only the figure. The armature is loaded by hand
    // because it lies outside the monster folder from which addMonster() loads.
    vo::MonsterCfg row = monsterRow(kGrunt);
    armatures().load("buff/burn/burn.ExportJson");
    row.set_avatar("burn");
    return row;
  }
};

TEST_F(MonsterTest, ItsElementsStandAtTheirOwnNumbers) {
  CEnemy& zombie = addMonster(812, {});
  EXPECT_EQ(zombie.GetAtkMagicType(), uint32_t{MAGIC_POISON});
  EXPECT_EQ(zombie.stats().magicAtk, (ElementValues{0, 0, 0, 240, 0, 0}));
  EXPECT_EQ(zombie.stats().magicDef, (ElementValues{0, 0, 0, 360, 0, 0}));
  EXPECT_EQ(zombie.GetMagicDefRatio(6), 1u);
}

TEST_F(MonsterTest, AHitShowsOnItsBarAndCountsForTheHero) {
  armatures().load("skill/hurt/hurt.ExportJson");
  CEnemy& grunt = addAppearing(MONSTER_APPEAR_TIMED);
  const auto showsEffect = [&] {
    return std::ranges::any_of(grunt.getArmature()->children(), [](const Ref<Node>& child) {
      const auto* const effect = dynamic_cast<const Armature*>(child.get());
      return effect && effect->armatureName() == "hurt";
    });
  };
  Ear harm(grunt, CEnemy::HERO_HARM_VALUE_EVENT), energy(grunt, CEnemy::HERO_EP_ADD_EVENT);
  const uint32_t half = grunt.getMaxHP() / 2;
  // The extra 0.9 shows that the fraction is dropped and not rounded: were half 50, a hit of 50.9
  // would be reported as "50".
  grunt.HurtWithDamage(CHurtDamageObj{.damage = static_cast<float>(half) + 0.9f});
  EXPECT_EQ(harm.text, std::to_string(half));
  EXPECT_NEAR(grunt.figure().bar()->getPercentage(), 50, 1);
  EXPECT_NE(grunt.getArmature()->color(), kWhite);
  EXPECT_TRUE(showsEffect());
  game.run(0.5);
  EXPECT_EQ(grunt.getArmature()->color(), kWhite);
  EXPECT_FALSE(showsEffect());

  grunt.HurtWithDamage(CHurtDamageObj{.damage = 1, .atkParty = BULLET_OF_FRIEND});
  grunt.setIsInvincible(true);
  grunt.HurtWithDamage(CHurtDamageObj{.damage = 1});
  // The friend's hit takes 1 health but brings the hero no energy, and the hit on the invincible
  // grunt takes nothing. So health is down by half + 1, and the one energy event is from the first
  // hit.
  EXPECT_EQ(grunt.getHP(), grunt.getMaxHP() - half - 1);
  EXPECT_EQ(energy.times, 1);
}

TEST_F(MonsterTest, EveryDeathComesToItsEndOnce) {
  const vo::SkillCfg skill = [] {
    vo::SkillCfg row;
    row.set_dieaction("die");
    return row;
  }();
  // Each case leads to another way of dying: an enormous hit, a hit with a bullet's position, a
  // skill that names its own die action, and a figure without any death movement. The last must
  // still report its end.
  const struct {
    vo::MonsterCfg row;
    CHurtDamageObj hit;
    std::string_view movement;
  } cases[] = {
      {monsterRow(kGrunt), {.damage = 1e30f}, "circle"},
      {monsterRow(kGrunt), {.damage = 999, .bulletPos = {590, 150}}, "die_1"},
      {monsterRow(kGrunt), {.damage = 999, .skillCfg = &skill}, "die"},
      {statue(), {.damage = 999}, ""},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.movement);
    CEnemy& monster = addAppearing(MONSTER_APPEAR_TIMED, c.row);
    Ear begun(monster, CEnemy::DIE_MOMENT_EVENT), over(monster, CEnemy::DIE_COMPLETE_EVENT);
    monster.AttackWithSkillAtIdx(0);
    monster.HurtWithDamage(c.hit);
    // The second hit falls on a monster that is already dying and must not begin another death,
    // hence the counts of 1 below.
    monster.HurtWithDamage(c.hit);
    EXPECT_EQ(monster.figure().movement(), c.movement);
    game.run(2);
    EXPECT_EQ(begun.times, 1);
    EXPECT_EQ(over.times, 1);
  }
}

TEST_F(MonsterTest, SteadyFireWakesASleeperAndOnlyThenHurtsIt) {
  CEnemy& sleeper = addAppearing(MONSTER_APPEAR_SLEEPING);
  sleeper.SleepAct();
  const auto fireFor = [&](int frames) {
    // One hit of 1 in each frame. After 20 frames the sleeper has lost nothing, and within the
    // next 20 it must wake and start to lose health.
    for (int i = 0; i < frames; ++i, game.step()) sleeper.HurtWithDamage(1);
  };
  fireFor(20);
  EXPECT_EQ(sleeper.getHP(), sleeper.getMaxHP());
  EXPECT_FALSE(sleeper.GetIsControlledByAI());
  fireFor(20);
  EXPECT_LT(sleeper.getHP(), sleeper.getMaxHP());
  EXPECT_TRUE(sleeper.GetIsControlledByAI());
}

TEST_F(MonsterTest, APassengerGetsOutEvenWithoutAMovementForIt) {
  // The statue has no movement for getting out, so its completion event must come without one.
  for (const vo::MonsterCfg& row : {monsterRow(kGrunt), statue()}) {
    CEnemy& passenger = addAppearing(MONSTER_APPEAR_DROPPED, row);
    Ear out(passenger, CEnemy::ACTIVE_COMPLETE_EVENT);
    passenger.Active();
    game.run(1);
    EXPECT_EQ(out.times, 1);
    EXPECT_EQ(passenger.getMyState(), IDLE);
  }
}

TEST_F(MonsterTest, ADashEndsAlsoAgainstAWall) {
  CEnemy& grunt = addMonster(kGrunt, {600, 100});
  Ear done(grunt, CEnemy::DASH_COMPLETE_EVENT);
  grunt.face(-1);
  grunt.ForwardDash(300);
  // Updates only the grunt, in 15 steps of 0.1, or 1.5 seconds. Facing left it goes from 600 to
  // 600 - 300 = 300, give or take one step.
  for (int frame = 0; frame < 15; ++frame) grunt.update(0.1f);
  EXPECT_NEAR(grunt.position().x, 300, 21);

  grunt.ForwardDash(300);
  // Setting the position back in every frame plays the wall: the dash never covers its distance,
  // yet it must end and bring the second event.
  for (int frame = 0; frame < 90; ++frame, game.step()) grunt.SetEnityPosition({300, 100});
  EXPECT_EQ(done.times, 2);
}

TEST_F(MonsterTest, AWandererHasNoGoalAndStopsWhereItIsTurnedBack) {
  CEnemy& grunt = addMonster(kGrunt, {600, 100});
  grunt.WalkTo({0, 100});
  // Replaces the walk to x = 0, so x stays at 600 while y climbs. IsWalking() is false although
  // the run movement plays, since there is no goal to reach.
  grunt.WanderWithDirection({0, 1});
  game.run(0.5);
  EXPECT_EQ(grunt.position().x, 600);
  EXPECT_GT(grunt.position().y, 110);
  EXPECT_FALSE(grunt.IsWalking());
  EXPECT_TRUE(grunt.figure().plays("run"));
  grunt.RollBackPosition(true);
  EXPECT_EQ(grunt.getMyState(), IDLE);
}

TEST_F(MonsterTest, ALeapLandsOnItsTargetAndNeedsItsKeyFrames) {
  CEnemy& ogre = addMonster(2204, {800, 200});
  ogre.face(-1);
  // This movement starts no leap, and the ogre must be left idle rather than stuck in the middle
  // of one.
  ogre.JumpAtkWithAction({300, 100}, "skill_roar");
  EXPECT_EQ(ogre.getMyState(), IDLE);

  ogre.AttackWithSkill(1020);
  ogre.JumpAtkWithAction({300, 100}, "jump_attack");
  game.run(1.5);
  // The ogre comes from x = 800 and is expected to land 200 short of the target point, at 300 +
  // 200 = 500.
  EXPECT_LT(ogre.position().distance({500, 100}), 21);
  EXPECT_EQ(ogre.getMyState(), IDLE);
}

TEST_F(MonsterTest, EveryHitHasItsNumberHoweverFastTheyCome) {
  // With 0 frames apart all five hits fall into the same frame, before any sign has had time to
  // rise.
  for (const int framesApart : {8, 4, 0}) {
    CEnemy& grunt = addMonster(kGrunt, {600, 100});
    int begun = 0;
    const auto watch = [&](int frames) {
      for (int i = 0; i < frames; ++i, game.step()) {
        for (const FighterSigns::Sign& sign : grunt.signs().rising()) {
          EXPECT_EQ(sign.number, 2u);
          // A sign is counted in the frame where its age is 0, so one that stays for many frames
          // counts once. Hits merged into one sign would show a number other than 2 or bring the
          // count below 5.
          begun += sign.age == 0 ? 1 : 0;
        }
      }
    };
    for (int hit = 0; hit < 5; ++hit, watch(framesApart)) grunt.HurtWithDamage(2);
    watch(30);
    EXPECT_EQ(begun, 5) << framesApart;
  }
}

TEST_F(MonsterTest, ItSwellsAndShrinksByItsKeyFramesAndKeepsItsFacing) {
  CEnemy& ogre = addMonster(2208, {800, 100});
  ogre.face(-1);
  ogre.AttackWithSkill(1016);
  game.run(0.65);
  // Caught while swollen: 1.5 * 1.5 = 2.25. The minus on x is the facing to the left, which must
  // outlast the change of size.
  EXPECT_EQ(ogre.figure().scaleOnMap(), (Point{-2.25f, 2.25f}));
  game.run(1);
  EXPECT_EQ(ogre.figure().scaleOnMap(), (Point{-1.5f, 1.5f}));

  CEnemy& stopped = addMonster(2208, {800, 100});
  stopped.AttackWithSkill(1016);
  game.run(0.65);
  // Breaks the attack off while the ogre is swollen, so the key frame that would shrink it is not
  // reached. The size must come back to 1.5 all the same.
  stopped.ForceIdle();  // as the world boss is when the hero falls
  game.run(0.6);
  EXPECT_EQ(stopped.figure().scaleOnMap(), (Point{1.5f, 1.5f}));
}

TEST_F(MonsterTest, OneThatIsDrawnLookingLeftShootsTheWayItFaces) {
  CEnemy& barge = addMonster(2716, {800, 100});
  EXPECT_GT(barge.GetFirePosition().x, 800);
  barge.face(-1);
  EXPECT_LT(barge.GetFirePosition().x, 800);
}

}  // namespace
