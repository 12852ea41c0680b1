/*
 * Drives a hero through the calls that pad, buttons and keys make and checks his animation, state,
 * speed, energy and events as time runs. Most tests follow one pattern: start an action, try to
 * disturb it, then look at what he does once it is over. Two matters run through many of them:
 * whether fire that is held down resumes after an interruption, and which actions may break off
 * another. The remaining tests deal with weapon changes, death and revival, paths, falling items
 * and being thrown back.
 */
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/game/fight/ground/FallingItem.h"
#include "Classes/game/login/UserObj.h"
#include "engine/app/Director.h"
#include "tests/fighters/Yard.h"

using namespace eng;
using enum ActionState;

namespace {

class HeroTest : public Yard {
protected:
  CMainHero& hero = addHero();
  // Declared after the hero because it listens to him, and members are set up in the order of
  // their declaration.
  Ear shots{hero, CMainHero::FIRE_EVENT};
};

TEST_F(HeroTest, PadAndFireButtonMakeHisStance) {
  // < and > move the pad, . lets it go; F presses fire, f lets it go; T presses it turning round.
  const struct {
    std::string_view input, movement;
    // Signed distance covered in one second. With F< he backs off at 200 and still faces right,
    // while < alone turns him round and he runs at 300.
    float facing, speed;
  } cases[] = {
      {"<", "run", -1, -300},         {"F", "attack", 1, 0},          {">F", "walk_attack", 1, 200},
      {"F<", "back_attack", 1, -200}, {"F<>", "walk_attack", 1, 200}, {"F<.", "attack", 1, 0},
      {"F<f", "run", -1, -300},       {">T", "back_attack", -1, 200}, {"T", "attack", -1, 0},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.input);
    CMainHero& one = addHero();
    for (const char key : c.input) {
      if (key == '<' || key == '>') one.stateChangeByMove({key == '<' ? -5.f : 5.f, 0});
      if (key == '.') one.stateChangeByReleaseHud();
      if (key == 'F' || key == 'f') one.stateChangeByAttack(key == 'F');
      if (key == 'T') one.turnBackShooting();
    }
    // Leaves the start of the movement out of the measurement that follows.
    game.run(0.6);
    const float x = one.position().x;
    game.run(1);
    EXPECT_EQ(one.figure().movement(), c.movement);
    EXPECT_EQ(one.facing(), c.facing);
    EXPECT_NEAR(one.position().x - x, c.speed, 8);
  }
}

TEST_F(HeroTest, HeldFireKeepsTheWeaponsPaceAndAfterwardsHeNeverFreezes) {
  hero.stateChangeByAttack(true);
  game.run(5);
  // Shots expected in five seconds at the gun's interval, with room for one more or less at either
  // end.
  EXPECT_NEAR(shots.times, 5 / hero.gun().GetShootInterval(), 1.5);

  hero.stateChangeByAttack(false);
  game.run(0.5);
  // Counted half a second after letting go, so that a shot already under way is not taken for a
  // new one.
  const int fired = shots.times;
  std::set<std::string> poses;
  for (int i = 0; i < 40; ++i, game.run(0.5)) poses.insert(hero.figure().movement());
  // Twenty seconds of standing have to show both poses and nothing else, such as a leftover attack
  // pose.
  EXPECT_THAT(poses, testing::ElementsAre("stand_1", "stand_2"));
  EXPECT_EQ(shots.times, fired);
}

TEST_F(HeroTest, HeldFireGoesOnAfterAPlainCastAndWaitsForAPressAfterAllElse) {
  const struct {
    const char* what;
    std::function<void()> breakOff;
    bool goesOn;
  } cases[] = {
      {"a cast",
       [&] {
         hero.setEP(200);
         hero.CastSkill(0);
       },
       true},
      {"a dodge", [&] { hero.BackDash(); }, false},
      {"a kick", [&] { hero.Kick(); }, false},
      {"stars", [&] { hero.AddBuff(14, 1, false); }, false},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    // A fresh press for each row, since after a dodge, a kick or stars the fire doesn't come back
    // without one.
    hero.stateChangeByAttack(true);
    EXPECT_TRUE(hero.isShooting());
    c.breakOff();
    EXPECT_FALSE(hero.isShooting());
    game.run(2.5);
    EXPECT_EQ(hero.isShooting(), c.goesOn);
  }
}

TEST_F(HeroTest, HeldFireGoesOnAfterEveryWeaponsSpecialAndABeamAlsoMeanwhile) {
  std::set<uint32_t> tried;
  for (const vo::WeaponCfg& row : the<CWeaponCfgMaster>().rows()) {
    // Several rows may share one weapon id; the first of them is enough.
    if (!tried.insert(row.weaponid()).second) continue;
    SCOPED_TRACE(row.weaponname());
    CMainHero& one = addHero({300, 140}, heroRecord(row.cfgid()));
    // An interval of 0 marks a beam, which has no single shots and keeps firing through casts and
    // dodges.
    const bool isBeam = one.gun().GetShootInterval() == 0;
    one.setEP(200);
    one.stateChangeByAttack(true);
    game.run(0.1);
    one.CastSkill(0);
    EXPECT_EQ(one.isShooting(), isBeam);
    game.run(2.5);
    EXPECT_TRUE(one.isShooting());
    one.BackDash();
    EXPECT_EQ(one.isShooting(), isBeam);
    one.stateChangeByAttack(false);
    EXPECT_FALSE(one.isShooting());
  }
}

TEST_F(HeroTest, EveryWeaponFiresOnWholeFrames) {
  // A little more than a frame would cost it a whole one.
  for (const vo::WeaponCfg& row : the<CWeaponCfgMaster>().rows()) {
    FighterGun gun;
    gun.take(row.cfgid(), 0);
    // A shot can only come on a frame. An interval of 5.9 frames loses a tenth by waiting for the
    // sixth, but 5.1 would lose 0.9 and fail.
    const double frames = gun.GetShootInterval() / director().animationInterval();
    EXPECT_LT(std::ceil(frames) - frames, 0.15) << row.weaponname();
  }
}

TEST_F(HeroTest, ASkillCostsEnergyAndCannotBeBrokenOff) {
  Ear action(hero, CMainHero::SKILL_CAST_IN_ACTION), frame(hero, CMainHero::SKILL_CAST_FRAME);
  game.step();
  // One point below the price of 50 that shows in the drop from 120 to 70.
  hero.setEP(49);
  hero.CastSkill(1);
  EXPECT_EQ(action.times, 0);

  hero.setEP(120);
  hero.CastSkill(1);
  // Neither moving the pad nor letting it go may end the cast, which tells of its start with "1"
  // and of its end with "0".
  hero.stateChangeByMove({1, 0});
  hero.stateChangeByReleaseHud();
  EXPECT_EQ(hero.getEP(), 70u);
  EXPECT_EQ(action.text, "1");
  game.run(1);
  EXPECT_EQ(action.text, "0");
  // There is energy enough for it, so only the cooling can stop this cast, and then nothing may be
  // paid.
  hero.CastSkill(1);  // still cools down
  game.run(1);
  EXPECT_EQ(frame.times, 1);
  EXPECT_EQ(hero.getEP(), 70u);
}

TEST_F(HeroTest, ADodgeGoesBackwardsOrWithThePadAndIsImmune) {
  Ear done(hero, CMainHero::HERO_DASH_COMPLETE_EVENT);
  hero.BackDash();
  EXPECT_TRUE(hero.IsImmune());
  game.run(1);
  // A dodge covers 250, here backwards from 300 to 50. The next one is refused after one second
  // and possible after 2.1.
  EXPECT_NEAR(hero.position().x, 50, 21);
  EXPECT_FALSE(hero.isBackDashable());
  game.run(1.1);
  EXPECT_TRUE(hero.isBackDashable());

  // With the pad pushed up the same 250 go upwards, from 140 to 390.
  hero.stateChangeByMove({0, 1});
  hero.BackDash();
  game.run(1);
  EXPECT_NEAR(hero.position().y, 390, 21);
  EXPECT_EQ(done.times, 2);
}

TEST_F(HeroTest, KeysLetHimDashAndJump) {
  const struct {
    int key;
    std::string_view movement;
    ActionState state;
    // Distance after half a second: a dash makes 500 a second, a jump 300 like a run.
    Point way;
    float facing = 1;
  } cases[] = {
      {1, "dash", DASHING, {0, 250}},      {2, "dash", DASHING, {0, -250}},
      {3, "dash", DASHING, {-250, 0}, -1}, {4, "dash", DASHING, {250, 0}},
      {5, "jump", JUMPING, {150, 0}},      {6, "run", WALKING, {150, 0}},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.key);
    CMainHero& one = addHero({600, 300});
    one.stateChangeByMove({1, 0});
    one.stateChangeByKeyTouch(c.key);
    game.run(0.5);
    EXPECT_EQ(one.figure().movement(), c.movement);
    EXPECT_EQ(one.getMyState(), c.state);
    EXPECT_LT(one.position().distance(Point{600, 300} + c.way), 10);
    EXPECT_EQ(one.facing(), c.facing);
    one.stateChangeByReleaseHud();
    EXPECT_EQ(one.getMyState(), IDLE);
    // Who is dizzy must not react to any of the keys.
    one.Dizzy();
    one.stateChangeByKeyTouch(c.key);
    EXPECT_EQ(one.getMyState(), DIZZY);
  }
  hero.stateChangeByKeyTouch(5);
  game.run(0.35);
  game.savePicture("fighters_jump.png");
  game.run(0.5);
  EXPECT_EQ(hero.getMyState(), IDLE);
}

TEST_F(HeroTest, AnAttackDashFiresOneBurstAndRunsOn) {
  hero.AttackDashWithDirection({1, 0});
  game.run(0.2);
  game.savePicture("fighters_attack_dash.png");
  game.run(0.8);
  EXPECT_NEAR(hero.position().x, 800, 10);
  EXPECT_EQ(hero.figure().movement(), "run");
  EXPECT_GT(shots.times, 0);
  const int fired = shots.times;
  // Follows directly on the first dash. It carries him back by 500 but fires nothing.
  hero.AttackDashWithDirection({-1, 0});
  game.run(1);
  EXPECT_NEAR(hero.position().x, 300, 20);
  EXPECT_EQ(shots.times, fired);
}

TEST_F(HeroTest, WhatFallsFliesToHimWhenHeIsNear) {
  const auto item = make<FallingItem>("share/icon_gold.png", hero,
                                      Handler<const FallingItem&>{&hero, &CMainHero::pickupItem});
  item->setName("Old key");
  item->setPosition(hero.position() + Point{250, 0});
  hero.parent()->add(item);
  game.run(1);
  EXPECT_EQ(item->position().x, 550);
  // At 250 the item stayed where it was. At 190 it sets off, and it still reaches him after he has
  // stepped back to 300.
  hero.SetEnityPosition({360, 140});
  game.run(0.1);
  hero.SetEnityPosition({300, 140});
  game.run(1);
  EXPECT_FALSE(item->parent());
  EXPECT_THAT(effects(), testing::Contains(testing::HasSubstr("pick.mp3")));
  game.savePicture("fighters_pick_up.png");
  EXPECT_THAT(game.dump(), testing::HasSubstr("Old key"));
  game.run(1);
  EXPECT_THAT(game.dump(), testing::Not(testing::HasSubstr("Old key")));
}

TEST_F(HeroTest, AKickPushesHimBackAndACastKeepsHimInPlace) {
  // He is running when the cast begins, so an unchanged x shows that the cast has stopped him.
  hero.stateChangeByMove({1, 0});
  hero.AttackWithSkillAtIdx(0);
  const float x = hero.position().x;
  game.run(2);
  EXPECT_EQ(hero.position().x, x);
  hero.Kick();
  game.run(1);
  EXPECT_NEAR(hero.position().x, x - 24, 8);
}

TEST_F(HeroTest, AnotherWeaponBringsItsBodyValuesAndSkillAndKeepsHisBuffs) {
  const uint32_t kOtherWeapon = the<CWeaponCfgMaster>().rows().rbegin()->cfgid();
  UserInfo& user = the<UserObj>().info;
  user.showID = 1;
  user.weaponCfgID = kOtherWeapon;
  user.ATK = 200;
  const uint32_t oldSkill = hero.skills().GetSkillByIdx(0)->SkillID;
  hero.AddBuff(22, 1, false);
  hero.HurtWithDamage(100);
  // Turned left before the change, so that the new body also has to take over his direction; the
  // muzzle is then on his left.
  hero.face(-1);
  const std::string body = CMainHero::loadBody(1, kOtherWeapon);

  ASSERT_EQ(hero.SwitchWeapon(kOtherWeapon, &user), 0);
  EXPECT_EQ(hero.getArmature()->armatureName(), body);
  EXPECT_LT(hero.GetFirePosition().x, hero.position().x);
  // 200 from the new values times the 130 percent of buff 22, which he had before the change. The
  // 100 damage is kept as well.
  EXPECT_EQ(hero.getEffAtk(), 260u);
  EXPECT_EQ(hero.getHP(), 900u);
  EXPECT_NE(hero.skills().GetSkillByIdx(0)->SkillID, oldSkill);
  EXPECT_EQ(hero.SwitchWeapon(999999), -1);
}

TEST_F(HeroTest, TheFallenAreNeitherHealedNorMovedUntilTheyAreRevived) {
  Ear killed(hero, CMainHero::HERO_KILLED_EVENT);
  // One buff that heals and one that holds him are running when he dies. Neither may bring back
  // health or wake him in the six seconds that follow.
  hero.AddBuff(21, 1, false);
  hero.AddBuff(14, 1, false);
  hero.HurtWithDamage(5000);
  hero.CounterMarchWithDirection({1, 0});
  hero.stateChangeByAttack(true);
  hero.stateChangeByAttack(false);
  hero.WalkTo({900, 0});
  game.run(6);
  EXPECT_EQ(hero.getMyState(), DEAD);
  EXPECT_EQ(hero.getHP(), 0u);
  EXPECT_EQ(killed.times, 1);

  // Health comes first, then Idle; together they are the whole revival.
  hero.setHP(hero.getMaxHP());
  hero.Idle();
  EXPECT_TRUE(hero.IsWalkable());
  EXPECT_TRUE(hero.figure().playsAny("stand"));
}

TEST_F(HeroTest, AWalkEndsOnItsLastPointHoweverLongTheFramesAre) {
  Ear done(hero, CMainHero::WALK_DONE_EVENT);
  // The path is walked from its back, so the first point listed is the goal.
  hero.WalkByPath({{100, 33}, {507, 33}, {507, 140}});
  // At 300 a second each of these frames is a step of 30, which fits neither the leg of 107 nor
  // that of 407. He has to be stopped on the points instead of running past them.
  for (int frame = 0; frame < 40; ++frame) hero.update(0.1f);
  EXPECT_EQ(hero.position(), (Point{100, 33}));
  EXPECT_EQ(hero.getMyState(), IDLE);
  EXPECT_EQ(done.times, 1);
}

TEST_F(HeroTest, AnotherPlayersFigureCatchesUpWithHim) {
  hero.setFollowDstPos({400, 140});
  hero.stateChangeByMove({-1, 0});
  game.run(1);
  // Running left for a second would take him from 300 to 0. The 100 by which he was behind is
  // added on the way, without turning him round.
  EXPECT_NEAR(hero.position().x, 100, 8);
  EXPECT_EQ(hero.facing(), -1);
}

// As those heroes do whose hit points a server keeps.
class ReelingHero : public CMainHero {
public:
  using CMainHero::CMainHero;
  void Hurt() override { Flinch(); }
};

TEST_F(HeroTest, WhoFlinchesIsThrownBackAndThenWalksOn) {
  const auto other = make<ReelingHero>(heroRecord(), hero.getArmature()->armatureName());
  other->LoadActionRes(false);
  hero.parent()->add(other);
  other->stateChangeByMove({0, 1});
  other->HurtWithDamage(CHurtDamageObj{.damage = 1, .hitBack = {-60, 0}});
  EXPECT_EQ(other->getMyState(), FLINCHING);
  game.run(0.5);
  EXPECT_NEAR(other->position().x, -40, 1);
  // The pad's direction from before the blow is taken up again without another call.
  EXPECT_EQ(other->getVelocity(), (Point{0, 300}));
}

}  // namespace
