/*
 * Fires weapons at dummies placed around the hero and reads from them who was hit, how often and
 * how hard. A test takes a weapon, sets up its targets, then either fires a single shot or holds
 * the attack, and lets the game run before it looks. Loops over weapons or places call clear()
 * first, so that nothing from one round counts in the next. Where chance decides, the next random
 * numbers are set by hand.
 */
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/game/fight/flight/CBullet.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/login/UserObj.h"
#include "engine/app/Random.h"
#include "tests/arms/Range.h"

namespace {

using testing::IsEmpty;

// Rows of WeaponCfg
constexpr uint32_t kPistol = 58, kRifle = 1, kShotgun = 510, kSniper = 610, kLaser = 710;
constexpr uint32_t kFlamer = 810, kBlowtorch = 840, kLauncher = 910, kThunderGun = 1210;
constexpr uint32_t kTurret = 1608;  // a row of MonsterCfg: too heavy for a kick
constexpr uint32_t kRevolver = 210, kBee = 310, kMortar = 1010, kGrinder = 1110;

class BulletTest : public RangeTest {
protected:
  // Fires exactly one shot event. Holding the attack through stateChangeByAttack() instead lets
  // the hero go on by himself, and kick whoever is close.
  void shoot() { field().bullets.FireABulletEvent(hero()); }
  const LiveList<CBullet>& bullets() { return field().bullets.getHeroBullets(); }
};

TEST_F(BulletTest, OneShotHitsWhomItsKindReaches) {
  // One letter stands for one hit, with "a" as the nearest dummy: "ab" is one hit on each of the
  // first two, "aaa" three hits on the first.
  const struct {
    uint32_t weapon;
    const char* hit;
  } cases[] = {
      {kPistol, "a"},   {kRifle, "ab"},    {kSniper, "abc"},   {kShotgun, "ab"},
      {kFlamer, "aaa"}, {kLauncher, "ab"}, {kThunderGun, "a"},
  };
  for (const auto& one : cases) {
    for (const float facing : {1.0f, -1.0f}) {
      SCOPED_TRACE(testing::Message() << "weapon " << one.weapon << " facing " << facing);
      clear();
      takeWeapon(one.weapon);
      // Facing left, everything moves 700 to the right to make room for the line. The ally then
      // stands at 700 - 170 = 530.
      const eng::Point shift{facing > 0 ? 0.0f : 700.0f, 0};
      lineUp(ROLE_PARTY_ENEMY, facing);
      for (const auto& each : line) each->SetEnityPosition(each->position() + shift);
      // The ally stands in the line of fire: he must neither be hurt nor stop a bullet meant for
      // those behind him.
      const auto ally = dummy(shift + eng::Point{170 * facing, 0}, ROLE_PARTY_PLAYER);
      putHero(shift);
      hero().face(facing);
      shoot();
      game.run(1.5);
      EXPECT_EQ(whoWasHit(), one.hit);
      EXPECT_THAT(ally->hits, IsEmpty());
      EXPECT_TRUE(bullets().empty());
      // The push must point away from the hero, so its sign follows his facing.
      EXPECT_GT(line[0]->hits.at(0).hitBack.x * facing, 0);
    }
  }
}

// What no kick throws must be shot: beside the gun, and as far up and down as a hero without a
// player takes for level.
TEST_F(BulletTest, EveryWeaponHitsAtArmsLengthAndInTheWholeLane) {
  constexpr eng::Point kPlaces[] = {{10, 0}, {60, 0}, {110, 0}, {300, 80}, {300, -80}};
  for (const uint32_t weapon : {kPistol, kRifle, kRevolver, kShotgun, kLauncher, kBee, kFlamer,
                                kGrinder, kSniper, kLaser, kMortar, kThunderGun, kBlowtorch}) {
    takeWeapon(weapon);
    for (const eng::Point place : kPlaces) {
      SCOPED_TRACE(testing::Message() << weapon << " at " << place.x << ", " << place.y);
      clear();
      const auto target = dummy(place, ROLE_PARTY_ENEMY, kTurret);
      hero().stateChangeByAttack(true);
      game.run(0.25);
      // True for one of the five places, which gives one picture for each weapon.
      if (place.y > 0) game.savePicture("shot_" + std::to_string(weapon) + ".png");
      game.run(1.25);
      EXPECT_GT(target->damage(), 0);
    }
  }
}

// On screen a weapon's attack is its damage of a second, and the better weapon has more of it.
TEST_F(BulletTest, EveryWeaponDealsItsAttackEachSecond) {
  // The order matters: the check at the end of the loop compares each weapon with the one before
  // it, so a new one must be put in at its strength.
  constexpr uint32_t kByGrade[] = {kPistol, kRifle,      kRevolver, kShotgun, kLauncher,
                                   kBee,    kFlamer,     kGrinder,  kSniper,  kLaser,
                                   kMortar, kThunderGun, kBlowtorch};
  constexpr float kSeconds = 6;
  float attackBefore = 0;
  for (const uint32_t weapon : kByGrade) {
    SCOPED_TRACE(the<CWeaponCfgMaster>().GetWeaponCfgByID(weapon)->weaponname());
    clear();
    takeWeapon(weapon);
    const auto target = dummy({380, 0});
    hero().stateChangeByAttack(true);
    game.run(kSeconds);
    // Average over six seconds, so that slow weapons get several shots in; 15 percent is left for
    // shots still in flight or just due.
    EXPECT_NEAR(target->damage() / kSeconds, kAttack, 0.15f * kAttack);
    // The shots in flight need time to land or leave, otherwise the next weapon would start with
    // them.
    hero().stateChangeByAttack(false);
    game.run(1.5);
    EXPECT_TRUE(bullets().empty());
    const vo::WeaponCfg& row = *the<CWeaponCfgMaster>().GetWeaponCfgByID(weapon);
    // The table holds the damage of one shot and the shots of a second; their product is what the
    // player compares.
    const float attack = static_cast<float>(row.atk()) * static_cast<float>(row.shotspeed());
    EXPECT_GE(attack, attackBefore);
    attackBefore = attack;
  }
}

TEST_F(BulletTest, ABulletGrowsWeakerWithEachWhomItGoesThrough) {
  takeWeapon(kRifle);  // five shots a second, two victims
  lineUp(ROLE_PARTY_ENEMY);
  shoot();
  game.run(1);
  EXPECT_NEAR(line[0]->damage(), 200, 5);
  // The second victim takes half of what the first did: about 100 after 200.
  EXPECT_NEAR(line[1]->damage(), line[0]->damage() / 2, 1);
}

TEST_F(BulletTest, AMissIsAHitWithoutDamage) {
  the<UserObj>().info.hit = 200;
  takeWeapon(kSniper);
  const auto target = dummy({300, 0});
  shoot();
  // Set after the shot, because the roll is made when the bullet arrives; firing must not use it
  // up.
  eng::random().setNext({9999});
  game.run(0.5);
  ASSERT_EQ(target->hits.size(), 1u);
  EXPECT_EQ(target->getHP(), kHealth);
}

TEST_F(BulletTest, SomeMayBurnFreezeOrStun) {
  for (const auto& [weapon, buff] : {std::pair{kFlamer, 11u}, {kSniper, 12}, {kMortar, 14}}) {
    clear();
    takeWeapon(weapon);
    const auto target = dummy({170, 0});
    shoot();
    // The buff is looked up together with the bullet that brought it, so the id must be read while
    // the bullet still flies.
    const uint64_t bullet = (*bullets().begin()).id();
    // Zeros make every chance come true. There are nine because other rolls may come before the
    // one for the buff.
    eng::random().setNext(std::deque<int32_t>(9, 0));
    EXPECT_TRUE(game.waitFor([&] { return target->CheckHasBuff(buff, bullet); }, 1.5)) << weapon;
  }
}

TEST_F(BulletTest, AFastBulletMissesNobodyBetweenSlowFrames) {
  takeWeapon(kSniper);
  for (int x = 300; x < 500; x += 25) {
    clear();
    const auto target = dummy({static_cast<float>(x), 0});
    shoot();
    // At a tenth of a second a step the bullet covers a long way, so the hit must be tested along
    // the path and not just where it lands. The places 25 apart keep a lucky landing from hiding a
    // gap.
    for (int i = 0; i < 6; ++i) game.stepper().step(0.1f);
    EXPECT_EQ(target->hits.size(), 1u) << x;
  }
}

TEST_F(BulletTest, SeekersChangeTheirLaneAndNeedATarget) {
  for (const uint32_t weapon : {kLauncher, kThunderGun}) {
    clear();
    takeWeapon(weapon);
    shoot();
    // With nobody to seek, no bullet is made at all.
    EXPECT_TRUE(bullets().empty());
    // 170 aside is well outside the lane of 80 that a straight shot covers, so the bullet must
    // turn to hit.
    const auto aside = dummy({600, 170});
    shoot();
    game.run(1.5);
    EXPECT_EQ(aside->hits.size(), 1u) << weapon;

    shoot();
    // The target goes while the bullet is on its way; the bullet must vanish too and not follow
    // someone who has left.
    scene->roster().remove(*aside);
    game.step(2);
    EXPECT_TRUE(bullets().empty()) << weapon;
  }
}

TEST_F(BulletTest, ABeamReachesTheScreensEdgeAndHurtsAllInItAlike) {
  takeWeapon(kLaser);
  lineUp(ROLE_PARTY_ENEMY);
  // Dummies are placed relative to kOrigin, so it is taken off the edge's position; 120 more puts
  // this one out of sight.
  const auto unseen = dummy({scene->getShownGround().right() - kOrigin.x + 120, 0});
  hero().stateChangeByAttack(true);
  game.run(1);
  // Holding the attack keeps one beam alive instead of adding new ones.
  EXPECT_EQ(bullets().size(), 1u);
  EXPECT_GT(line[0]->damage(), 0);
  // Unlike the rifle's bullet, the beam loses nothing on its way through.
  EXPECT_EQ(line[1]->damage(), line[0]->damage());
  EXPECT_EQ(line[2]->damage(), line[0]->damage());
  EXPECT_EQ(line[3]->damage() + line[4]->damage() + unseen->damage(), 0);

  takeWeapon(kPistol);
  game.step();
  // The pistol may have fired by now, so the beam is looked for by its trail and not by an empty
  // list.
  EXPECT_FALSE(bullets().find([](const CBullet& one) { return isBeam(one.getTrail()); }));
}

TEST_F(BulletTest, MoreBarrelsFireSideBySide) {
  // The buff is loaded before it is laid at the hero's feet, and two steps are enough for him to
  // pick it up.
  scene->loader().loadFloorBuffByID(7);
  field().floorBuffs.addFloorBuff(7, ROLE_PARTY_ENEMY, kOrigin, true);
  game.step(2);
  shoot();
  std::vector<float> heights;
  for (const CBullet& bullet : bullets()) {
    heights.push_back(bullet.position().y - hero().GetFirePosition().y);
  }
  // The first bullet leaves at the height of the muzzle, the second 20 above it.
  EXPECT_THAT(heights, testing::ElementsAre(0, testing::FloatNear(20, 0.01f)));
}

TEST_F(BulletTest, AnEmptyWeaponFiresNothingAndLosesItsBeam) {
  takeWeapon(kLaser);
  hero().stateChangeByAttack(true);
  game.run(0.2);
  ASSERT_EQ(bullets().size(), 1u);
  // Emptied while the beam is out, so the next shot has to take the beam away as well as fire
  // nothing.
  hero().gun().setBulletTime(0);
  shoot();
  EXPECT_TRUE(bullets().empty());
}

TEST_F(BulletTest, TheLastKillMayClearTheMapInTheMiddleOfAHit) {
  // The scene now removes its monsters as soon as one dies, while the bullet or beam is still
  // going through its victims.
  scene->clearsAtKill = true;
  for (const uint32_t weapon : {kSniper, kLaser, kFlamer}) {
    clear();
    takeWeapon(weapon);
    // One point of health and one unit between them: a single step reaches all three, so the map
    // is cleared with victims still to come.
    for (const float x : {360.0f, 361.0f, 362.0f}) dummy({x, 0})->setHP(1);
    hero().stateChangeByAttack(true);
    game.run(1.5);
    EXPECT_EQ(scene->roster().getMonsterNumOnStage(), 0u) << weapon;
  }
}

TEST_F(BulletTest, TheKickKnocksDownThoseCloseAhead) {
  // Slightly off the hero's line but near enough for the kick. The other two are left out for one
  // reason each, one for being behind and one for the distance.
  const auto ahead = dummy({90, 20});
  const auto behind = dummy({-90, 0});
  const auto far = dummy({400, 150});
  hero().stateChangeByAttack(true);
  EXPECT_TRUE(game.waitFor([&] { return ahead->getMyState() == ActionState::KNOCKED_DOWN; }, 3));
  EXPECT_EQ(behind->getMyState(), ActionState::IDLE);
  EXPECT_EQ(far->getMyState(), ActionState::IDLE);
}

}  // namespace
