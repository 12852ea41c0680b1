// The pad, the buttons and the weapon bar.
#include "Classes/game/fight/scene/HeroControl.h"

#include "Classes/CfgDescCpp/WeaponCfg.pb.h"
#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/hud/CFightWeaponArrLayout.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/HeroWeapons.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/fight/scene/TheOne.h"
#include "Classes/game/login/UserObj.h"
#include "engine/app/View.h"
#include "server/roles/Awards.h"
#include "tests/player/FightTest.h"

using namespace eng;

namespace {

// The cases work the pad, the keys and the buttons of a running fight and read the outcome from
// the hero, the weapon bar and the arrows. Each enters a field of its own and adds the monsters it
// needs at an offset from the hero. Input takes effect while frames run, so a press or tap is
// mostly followed by a short run or by a wait with a time limit.
constexpr uint32_t kGrunt = 101;
constexpr uint32_t kSecondWeapon = 920;
constexpr uint32_t kStars = 14;  // a buff

void carrySecondWeapon(server::Role& role) {
  role.mutable_player()->set_level(40);
  give(role, server::Thing{vmsg::THING_WEAPON, kSecondWeapon, 1});
  role.add_weapon_array(role.last_thing());
}

}  // namespace

class HeroControlTest : public FightTest {};

TEST_F(HeroControlTest, ThePadWalksHimToTheEdgesAndNoFarther) {
  enterField();
  const Rect bounds = scene().getViewBounds();
  steer({1, 1});
  game.run(12);
  // His middle stops half his width before the side, while in height he reaches the bound itself.
  EXPECT_EQ(hero().position(), (Point{bounds.right() - hero().getCenterToSides(), bounds.top()}));
  EXPECT_EQ(scene().getShownGround().right(), bounds.right());
  game.savePicture("fight_right_end.png");

  steer({-1, -1});
  game.run(12);
  EXPECT_EQ(hero().position(), (Point{hero().getCenterToSides(), 0}));
}

TEST_F(HeroControlTest, EachKeyWalksHimWhereverADragHasLeftTheRing) {
  enterField();
  HudLayer& pad = scene().hud().pad();
  pad.setIsFollowRole(true);
  // The ring's first place is kept, because a drag can leave it elsewhere. Each later drag starts
  // at the ring's present centre but aims at a point counted from this one.
  const Point home = pad.baseCentre() - view().visibleOrigin();
  for (const Point to : {Point{0, 600}, {900, 0}, {900, 600}}) {
    game.drag(pad.baseCentre() - view().visibleOrigin(), home + to, 20);
    for (const char* const key : {"W", "A", "S", "D"}) {
      hero().SetEnityPosition({600, 150});
      // He faces left before each key, so a turn to the right can come from D alone, and W and S
      // must leave his facing as it is.
      hero().face(-1);
      game.press(key);
      game.run(0.5);
      game.release(key);
      game.step(3);
      EXPECT_GT(hero().position().distance({600, 150}), 30)
          << key << " after " << to.x << "," << to.y;
      EXPECT_EQ(hero().facing(), *key == 'D' ? 1 : -1) << key << " after " << to.x << "," << to.y;
    }
  }
}

TEST_F(HeroControlTest, EscapePausesTheAutoFightAndEndsItNot) {
  enterField();
  scene().control().startAutoFight();
  game.hit("Escape");
  EXPECT_TRUE(game.has("giveup_btn"));
  game.savePicture("fight_auto_paused.png");
  // The same key closes the pause again, and the auto fight must still be on after it.
  game.hit("Escape");
  game.step();
  EXPECT_FALSE(scene().isFightPaused());
  EXPECT_TRUE(scene().control().isAutoFighting());
}

TEST_F(HeroControlTest, NobodyChangesTheWeaponOfAnAutoFight) {
  enterField(carrySecondWeapon);
  const uint32_t weapon = hero().getWeaponCfgID();
  scene().control().startAutoFight();
  // The taps go to the places where the buttons are drawn, so they land there whether or not the
  // buttons accept them.
  game.tap(game.find("weapon_bg_1")->worldRect().middle());
  game.tap(game.find("change_weapon_btn")->worldRect().middle());
  EXPECT_EQ(hero().getWeaponCfgID(), weapon);
}

TEST_F(HeroControlTest, ABlockStopsHimAndLetsHimSlideAlong) {
  enterField();
  const Point block = hero().position() + Point{200, 0};
  // The block is 60 wide around its middle, so its near edge lies 30 before block.x and its far
  // edge 30 behind.
  scene().getGrid().getBlocksInSize(1, {60, 60}, block);
  steer({1, 0});
  game.run(2);
  EXPECT_LT(hero().position().x, block.x - 30);
  // Pressing on at a slant gets him past the far edge, because the part of the step that is free
  // is still taken.
  steer({1, -1});
  game.run(2);
  EXPECT_GT(hero().position().x, block.x + 30);

  // One that is set down on him does not hold him.
  scene().getGrid().getBlocksInSize(2, {100, 100}, hero().position());
  const float from = hero().position().x;
  steer({1, 0});
  game.run(1);
  // The block's edge is 50 from his middle, so more than 200 in a second means that he has walked
  // out of it.
  EXPECT_GT(hero().position().x, from + 200);
}

TEST_F(HeroControlTest, FireTurnsHimToAnEnemyThatIsOnlyBehindHim) {
  enterField();
  // The one behind is nearer, 250 against 300, and still he must not turn while somebody stands
  // ahead. The references keep both monsters usable after their death.
  const Ref<CEnemy> behind = addMonster(kGrunt, {-250, 0});
  const Ref<CEnemy> ahead = addMonster(kGrunt, {300, 0});
  holdFire();
  game.run(0.3);
  EXPECT_EQ(hero().facing(), 1);
  holdFire(false);

  kill(*ahead);
  holdFire();
  EXPECT_TRUE(game.waitFor([&] { return behind->checkIsDied(); }, 10));
  EXPECT_GT(hero().getEP(), 0u);
}

TEST_F(HeroControlTest, ShotsHitEveryKindOfMonsterAtArmsLengthAndAfar) {
  enterField();
  // Without the limit the magazine cannot run out halfway through the kinds.
  hero().gun().setIsBulletLimit(false);
  holdFire();
  std::set<std::string> kinds;
  for (const auto& row : the<CMonsterCfgMaster>().rows()) {
    // One row stands for each avatar. The camp is tested first, so a row of another camp does not
    // use up an avatar that an enemy row shares.
    if (row.camp() != ROLE_PARTY_ENEMY || !kinds.insert(row.avatar()).second) continue;
    for (const Point place : {Point{30, 0}, Point{70, 25}, Point{500, -25}}) {
      const Ref<CEnemy> monster = addMonster(row.id(), place);
      EXPECT_TRUE(game.waitFor([&] { return monster->getHP() < monster->getMaxHP(); }, 2))
          << row.avatar() << " at " << place.x;
      // The monster and the shots in flight are both cleared away, so that a shot meant for this
      // one cannot hit the next and pass its check.
      scene().roster().remove(*monster);
      scene().field().clearFlight();
    }
  }
}

TEST_F(HeroControlTest, FireThatIsPressedDuringASkillBeginsAfterIt) {
  enterField();
  hero().setEP(hero().getMaxEP());
  // A frame lets the button take notice of the new energy before it is tapped.
  game.step();
  game.tap("skill_layout/skill_button");
  ASSERT_TRUE(hero().GetCurSkillCell());
  EXPECT_LT(hero().getEP(), hero().getMaxEP());
  EXPECT_EQ(scene().tally().evolutionUses, 1u);

  holdFire();
  // The button is held, but the skill is still running, so no shot may start yet.
  EXPECT_FALSE(hero().isShooting());
  EXPECT_TRUE(game.waitFor([] { return hero().isShooting(); }, 5));
  holdFire(false);
  game.run(1);
  EXPECT_FALSE(hero().isShooting());
}

TEST_F(HeroControlTest, TheFireKeyThatIsHeldShootsOnAfterEachOtherKey) {
  enterField(carrySecondWeapon);
  for (const char* const key : {"K", "L", "Left Shift", "Q"}) {
    // Energy is filled for each key, so that a skill used in one round does not leave the next
    // without any.
    hero().setEP(hero().getMaxEP());
    game.press("Space");
    game.run(1);
    game.press(key);
    game.run(0.1);
    game.release(key);
    // Long enough for what the other key started to end. Space is down all the while and must take
    // effect again without a new press.
    game.run(3);
    EXPECT_TRUE(hero().isShooting()) << key;
    game.release("Space");
    game.run(0.5);
    EXPECT_FALSE(hero().isShooting()) << key;
  }
}

TEST_F(HeroControlTest, SkillsNeedEnergyAndADodgeDoesNot) {
  enterField();
  // He enters the field without enough energy for this skill, so the tap must start nothing. The
  // dodge below works in the same state.
  game.tap(game.find("trick_layout/skill_button")->worldRect().middle());
  EXPECT_FALSE(hero().GetCurSkillCell());

  game.tap("dodge_layout/skill_button");
  EXPECT_TRUE(game.waitFor(
      [] { return hero().CheckHasBuff(ConstHelper(CONST_DASH_BUFF), hero().id()); }, 2));
  EXPECT_LT(hero().position().x, 150);
}

TEST_F(HeroControlTest, ASkillRestsFromItsCastOnWhoeverHasBegunIt) {
  enterField();
  const uint32_t full = hero().getMaxEP();
  const SkillButton& button = scene().hud().skillButton(SkillButton::EVOLUTION_SKILL);
  hero().setEP(full);
  game.step();
  // The buff keeps him from casting. The tap must then neither start the button's rest nor cost
  // energy.
  hero().AddBuff(kStars, 1, false);
  game.tap("skill_layout/skill_button");
  EXPECT_FALSE(button.getIsInCD()) << "he could not cast it";
  EXPECT_EQ(hero().getEP(), full);

  game.run(2.5);
  // By now the buff no longer prevents the cast. It goes past the button, yet that button must
  // begin its rest while the other skill's does not.
  hero().CastSkill(SkillButton::EVOLUTION_SKILL);  // as the auto fight does
  EXPECT_TRUE(button.getIsInCD());
  EXPECT_FALSE(scene().hud().skillButton(SkillButton::WEAPON_SKILL).getIsInCD());
}

TEST_F(HeroControlTest, EachWeaponKeepsItsMagazineAndAnEmptyOneIsChanged) {
  enterField(carrySecondWeapon);
  // Bullet time is measured in seconds of fire, so two seconds of shooting should leave full - 2
  // when this weapon returns.
  const float full = hero().gun().getBulletTime();
  holdFire();
  game.run(2);
  game.tap("change_weapon_btn");
  EXPECT_EQ(hero().getWeaponCfgID(), kSecondWeapon);
  EXPECT_TRUE(game.waitFor([] { return hero().isShooting(); }, 1));
  game.savePicture("fight_second_weapon.png");

  // The second magazine is nearly empty and runs dry while fire is held, which must bring back the
  // first weapon without a tap.
  hero().gun().setBulletTime(0.1f);
  ASSERT_TRUE(game.waitFor([] { return hero().getWeaponCfgID() != kSecondWeapon; }, 3));
  EXPECT_NEAR(hero().gun().getBulletTime(), full - 2, 0.2);
  EXPECT_EQ(game.textOf("weapon_bg_1/bullet_val_txt"), "0");

  holdFire(false);
  game.tap("weapon_bg_1");
  // Chosen by hand with fire let go, the empty weapon stays in his hand.
  EXPECT_TRUE(hero().gun().isEmpty());
}

TEST_F(HeroControlTest, TheNextLoadedWeaponFollowsElseTheFirst) {
  enterField([](server::Role& role) {
    carrySecondWeapon(role);
    give(role, server::Thing{vmsg::THING_WEAPON, kSecondWeapon, 1});
    role.add_weapon_array(role.last_thing());
  });
  const struct {
    // From slot 2 the search wraps round: with slot 0 empty it goes on to 1. From slot 1 with {0,
    // 9, 0} no other is loaded, so slot 0 is taken although it is empty.
    std::array<float, 3> seconds;
    size_t from, to;
  } cases[] = {
      {{9, 9, 9}, 0, 1}, {{9, 0, 9}, 0, 2}, {{9, 9, 9}, 2, 0},
      {{0, 9, 9}, 2, 1}, {{9, 9, 0}, 1, 0}, {{0, 9, 0}, 1, 0},
  };
  for (const auto& [seconds, from, to] : cases) {
    game.tap("weapon_bg_" + std::to_string(from));
    CFightWeaponArrLayout::BulletVals magazines;
    // The bar expects one more entry in front of the three slots, so the second entry belongs to
    // weapon_bg_0.
    magazines.Add(0);
    for (const float each : seconds) magazines.Add(each);
    scene().hud().weaponBar().updateCellsByVec(magazines);
    game.tap("change_weapon_btn");
    // Two of the weapons share one configuration, so only their own ids tell them apart.
    EXPECT_EQ(scene().loadout().weapon().weaponguid(),
              the<UserObj>().info.weaponArr[to].weapon.weaponguid())
        << from << " to " << to;
  }
}

TEST_F(HeroControlTest, ALentWeaponHasItsOwnSlotAndIsNotHis) {
  enterField();
  // A copy, to show that neither the added stars nor the lent weapon reach the player's own data.
  const UserInfo before = the<UserObj>().info;
  scene().weapons().weaponUpStar(FLOOR_BUFF_STAR_UP);
  EXPECT_EQ(hero().gun().row()->initstar(), 2u);
  scene().weapons().weaponUpStar(FLOOR_BUFF_STAR_MAX);
  EXPECT_EQ(hero().gun().row()->initstar(), hero().gun().row()->maxstar());

  scene().weapons().changeTempWeapon(1);
  EXPECT_EQ(hero().getWeaponCfgID(), kSecondWeapon);
  EXPECT_TRUE(game.has("temp_weapon_bg"));
  game.savePicture("fight_lent_weapon.png");

  EXPECT_EQ(the<UserObj>().info.weaponCfgID, before.weaponCfgID);
  EXPECT_EQ(the<UserObj>().info.ATK, before.ATK);
}

TEST_F(HeroControlTest, WhileHeIsTheOneNobodyElseMovesAlsoAcrossAPause) {
  enterField();
  const Ref<CEnemy> monster = addMonster(kGrunt, {600, 0});
  // The monster is set walking first, since one that stood still anyway would prove nothing.
  monster->WalkTo(hero().position());
  scene().theOne().setMainHeroAsTheOne();
  const Point frozen = monster->position();
  // The dialog pauses the fight, and closing it must not set the others moving again.
  the<CommonDialog>().show("Wait.");
  game.step();
  EXPECT_TRUE(scene().isFightPaused());
  the<CommonDialog>().close();
  game.step(6);
  game.savePicture("fight_the_one.png");
  EXPECT_EQ(monster->position(), frozen);

  // The state must end by itself within 11 seconds, after which the monster walks on.
  ASSERT_TRUE(game.waitFor([] { return !scene().theOne().isOn(); }, 11));
  game.step(5);
  EXPECT_NE(monster->position(), frozen);
}

TEST_F(HeroControlTest, ArrowsPointAtEnemiesBeyondTheScreen) {
  enterField();
  const Ref<CEnemy> monster = addMonster(kGrunt, {1500, 0});
  game.step();
  EXPECT_TRUE(game.has("monster_arrow"));
  // One unit of the monster still reaches into the shown ground, and that is enough for it to need
  // no arrow.
  monster->SetEnityPosition(
      {scene().getShownGround().right() + monster->getCenterToSides() - 1, 0});
  game.step();
  EXPECT_FALSE(game.has("monster_arrow"));

  // From the middle of the ground there is room on both sides for a monster 1000 away and off the
  // screen.
  hero().SetEnityPosition({scene().getViewBounds().middle().x, 0});
  for (const float side : {-1.f, 1.f}) {
    monster->SetEnityPosition({hero().position().x + 1000 * side, 200});
    game.step(2);
    ASSERT_TRUE(game.has("monster_arrow"));
    const Rect arrow = game.find("monster_arrow")->worldRect();
    EXPECT_NEAR(arrow.middle().y, monster->toWorld({}).y, 0.1f);
    // The arrow lies flush with the edge on the monster's side, and the check before this one puts
    // it at the monster's height.
    EXPECT_EQ(side < 0 ? arrow.x : arrow.right(),
              side < 0 ? view().visibleRect().x : view().visibleRect().right());
    game.savePicture(side < 0 ? "fight_arrow_left.png" : "fight_arrow_right.png");
  }
}
