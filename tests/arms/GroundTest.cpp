/*
 * Plays out what lies on the ground of a real fight scene: floor buffs, traps and props are laid
 * at places counted from the origin, the hero or a dummy is put on or beside them, and the game
 * runs for a stated time. Results are read from the fighters' stats and health and from how many
 * things are left. The times matter, as many checks fall just before or just after something is
 * due.
 */
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/game/fight/ground/CSceneBuff.h"
#include "Classes/game/fight/ground/CSceneItem.h"
#include "Classes/game/fight/ground/CSceneTrap.h"
#include "Classes/game/login/UserObj.h"
#include "tests/arms/Range.h"

namespace {

constexpr eng::Point kAway{-300, 0};

class GroundTest : public RangeTest {
protected:
  // The party is the side that the buff belongs to. Its resources are loaded first, since the
  // stage's own loading need not include it.
  void lay(uint32_t floorBuff, eng::Point place, uint32_t party = ROLE_PARTY_ENEMY) {
    scene->loader().loadFloorBuffByID(floorBuff);
    field().floorBuffs.addFloorBuff(floorBuff, party, kOrigin + place);
  }
  void setTrap(int trap, eng::Point place) {
    scene->loader().loadTrapResByID(trap);
    field().traps.addSceneTrap(placed<CTrapObj>(trap, place), false);
  }
  // The loader is told of the drop too, because a prop that breaks puts it on the ground in the
  // middle of a run.
  void setProp(int prop, eng::Point place, int dropType = 0, int drop = 0) {
    scene->loader().loadItemResByID(prop, drop);
    auto placement = placed<CItemObj>(prop, place);
    placement.DropType = dropType;
    placement.DropId = drop;
    field().props.addSceneItem(placement);
  }
  size_t buffs() { return field().floorBuffs.getSceneBuffs().size(); }
  size_t props() { return field().props.getSceneItems().size(); }
  bool canWalkAt(eng::Point place) { return scene->getGrid().isPointCanWalk(kOrigin + place); }
  // Asked anew at each check, for a pickup can put another row behind the hero's gun.
  const vo::WeaponCfg& weapon() { return *hero().gun().row(); }
};

TEST_F(GroundTest, APickupIsForTheHeroAndOutlastsItsPlace) {
  lay(2, {300, 0});
  // The monster stands on the pickup for a second first and must neither gain from it nor use it
  // up.
  const auto monster = dummy({300, 0});
  game.run(1);
  EXPECT_EQ(monster->getEffAtk(), kAttack);
  putHero({300, 0});
  game.run(1);
  EXPECT_EQ(buffs(), 0u);
  putHero(kAway);
  game.run(1);
  EXPECT_EQ(hero().getEffAtk(), kAttack * 13 / 10);
}

TEST_F(GroundTest, APoolActsOnTheOtherSideWhileItStandsInIt) {
  // Both speeds are noted before the pool is laid, to have something to compare with.
  const uint32_t speed = hero().stats().walkSpeed;
  const auto mate = dummy({});
  const uint32_t matesSpeed = mate->stats().walkSpeed;
  lay(12, {});
  game.run(0.3);
  EXPECT_LT(hero().stats().walkSpeed, speed);
  EXPECT_EQ(mate->stats().walkSpeed, matesSpeed);

  putHero(kAway);
  game.step(3);
  EXPECT_EQ(hero().stats().walkSpeed, speed);

  putHero({});
  // With the 0.3 seconds before, the pool is now about 5.8 seconds old, just short of its end.
  game.run(5.5);
  EXPECT_LT(hero().stats().walkSpeed, speed);
  game.run(0.3);  // it dries up after six seconds
  EXPECT_EQ(buffs(), 0u);
  EXPECT_EQ(hero().stats().walkSpeed, speed);
}

TEST_F(GroundTest, StarsAndWeaponsAreLent) {
  // Each cast keeps the hero busy while he already stands on the pickup: the change has to wait
  // until the cast is over.
  cast(hero(), 101);
  lay(5, {});
  game.run(0.5);
  EXPECT_EQ(weapon().initstar(), 1u) << "not in the middle of a cast";
  game.run(2);
  EXPECT_EQ(weapon().initstar(), 2u);
  lay(6, {});
  game.run(1);
  EXPECT_EQ(weapon().initstar(), weapon().maxstar());

  cast(hero(), 101);
  lay(21, {});
  game.run(0.5);
  EXPECT_EQ(weapon().weaponid(), 1u) << "not in the middle of a cast";
  game.run(1);
  EXPECT_EQ(weapon().cfgid(), 920u);
  EXPECT_EQ(buffs(), 0u);
}

TEST_F(GroundTest, EveryTrapHurtsWhoStandsInItWhenItsTimeHasCome) {
  // Trap 3 also lies at the origin, yet is tested on a hero 200 short of the right edge of the
  // shown ground: it reaches that far.
  const float nearTheEdge = scene->getShownGround().right() - kOrigin.x - 200;
  const struct {
    int trap;
    double safeFor;
    float x;
    size_t left;
  } cases[] = {{1, 0, 0, 0}, {2, 3, 0, 1}, {4, 4, 0, 1}, {3, 12, nearTheEdge, 1}};
  for (const auto& one : cases) {
    for (const bool standsInIt : {false, true}) {
      SCOPED_TRACE(testing::Message() << "trap " << one.trap << " in it " << standsInIt);
      clear();
      setTrap(one.trap, {});
      // Beside the trap means 100 below its lane. The monster stands in it both times, but is of
      // the trap's own side.
      putHero({one.x, standsInIt ? 0.0f : -100.0f});
      const auto monster = dummy({one.x + 20, 10});
      game.run(one.safeFor * 0.88);
      if (one.trap == 3 && standsInIt) game.savePicture("arms_trap_warning.png");
      // The two runs add up to safeFor, split only so that the warning can be pictured: 10.56 and
      // 1.44 seconds for trap 3.
      game.run(one.safeFor * 0.12);
      EXPECT_EQ(hero().getHP(), kHealth);
      game.run(0.45);
      if (standsInIt) game.savePicture("arms_trap_" + std::to_string(one.trap) + ".png");
      game.run(2);
      EXPECT_EQ(hero().getHP() < kHealth, standsInIt);
      EXPECT_EQ(monster->getHP(), kHealth);
      // Trap 1 is used up by whoever sets it off; the others stay, and so does trap 1 if nobody
      // stepped on it.
      EXPECT_EQ(field().traps.getSceneTraps().size(), standsInIt ? one.left : 1);
      putHero(kAway);
      game.run(2);  // its buff wears off
    }
  }
}

TEST_F(GroundTest, HarmPassesByWhoIsInvincible) {
  hero().setIsInvincible(true);
  const uint32_t speed = hero().stats().walkSpeed;
  setTrap(2, {});
  lay(12, {});
  // Long enough for trap 2, which strikes after three seconds.
  game.run(4);
  EXPECT_EQ(hero().stats().walkSpeed, speed);
}

TEST_F(GroundTest, AShotThatMeetsBothHurtsTheCrateBesideItsVictim) {
  setProp(1, {300, 0}, SCENE_ITEM_DROP_WEAPON_BUFF, 22);
  // Crate and target share one spot, so a single bullet has to count for both.
  const auto target = dummy({300, 0});
  field().bullets.FireABulletEvent(hero());
  game.run(1);
  EXPECT_GT(target->damage(), 0);
  EXPECT_EQ(props(), 0u);
}

TEST_F(GroundTest, ACrateShieldsAndBlocksUntilItIsShotToPieces) {
  the<UserObj>().info.ATK = 280;  // 70 a bullet, against its 200
  // Switching the weapon passes the player's record to the hero again, now with the lower attack.
  takeWeapon(CMainHero::kFirstWeapon);
  setProp(1, {300, 0}, SCENE_ITEM_DROP_WEAPON_BUFF, 22);
  // The reference is good only until the third shot, which removes the crate: 130 are left after
  // the first, 60 after the second, and 210 in all are more than it can take.
  const CSceneItem& crate = *field().props.getSceneItems().begin();
  const auto behind = dummy({500, 0});
  EXPECT_FALSE(canWalkAt({300, 0}));
  const auto shoot = [&] {
    field().bullets.FireABulletEvent(hero());
    game.run(1);
  };
  shoot();
  EXPECT_EQ(crate.getItemState(), CSceneItem::State::HEALTHY);
  shoot();
  EXPECT_EQ(crate.getItemState(), CSceneItem::State::INJURED);
  shoot();
  EXPECT_EQ(props(), 0u);
  EXPECT_EQ(behind->damage(), 0);
  EXPECT_TRUE(canWalkAt({300, 0}));
  EXPECT_EQ(buffs(), 1u);
  shoot();
  EXPECT_GT(behind->damage(), 0);
}

TEST_F(GroundTest, AWreckStaysIceMeltsAndASignIsOnlySeen) {
  setProp(7, {200, 0});
  setProp(5, {500, 0});
  setProp(6, {300, 150}, SCENE_ITEM_DROP_FLOOR_BUFF, 1);
  line = {dummy({350, 0}), dummy({650, 0})};
  // Prop 7 neither blocks the way nor stops the bullet, which flies on to a at 350.
  EXPECT_TRUE(canWalkAt({200, 0}));
  field().bullets.FireABulletEvent(hero());
  game.run(1);
  EXPECT_EQ(whoWasHit(), "a");

  // With a out of the lane, the hero's steady fire goes on to prop 5 at 500, and b at 650 must
  // stay unhurt behind it.
  line[0]->SetEnityPosition(kOrigin + kAway);
  hero().stateChangeByAttack(true);
  game.run(11.5);
  EXPECT_EQ(whoWasHit(), "a");  // it shields whoever stands behind it for good
  EXPECT_FALSE(canWalkAt({500, 0}));
  EXPECT_TRUE(canWalkAt({300, 150}));
  EXPECT_EQ(props(), 2u);
  EXPECT_EQ(buffs(), 0u);
}

TEST_F(GroundTest, AllThatLiesAboutCanBeToldApart) {
  // Out of reach, or he would pick up what is to be counted and pictured.
  putHero(kAway);
  float x = -200;
  for (const uint32_t buff : {1, 2, 3, 4, 5, 6, 7, 21, 22}) lay(buff, {x += 110, 60});
  x = -200;
  for (const uint32_t pool : {11, 12, 13}) lay(pool, {x += 200, -50});
  for (const int trap : {1, 2, 4}) setTrap(trap, {x += 140, -50});
  x = -200;
  for (int prop = 1; prop <= 7; ++prop) setProp(prop, {x += 140, 170});
  game.run(1);
  game.savePicture("arms_ground.png");
  EXPECT_EQ(buffs(), 12u);

  // This comes to -100 on the map, where nothing is laid.
  lay(1, {-kOrigin.x - 100, 0});  // beside the section
  EXPECT_EQ(buffs(), 12u);
}

}  // namespace
