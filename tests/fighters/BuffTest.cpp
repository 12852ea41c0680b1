/*
 * Gives fighters buffs by their table ids, lets the game run and compares stats, hit points and
 * action state with what each buff should do. The tests cover three sides of a buff: values it
 * changes while it lasts, health it takes or gives in ticks, and holds that stop walking or
 * attacking. Others check what happens when buffs meet: renewal, replacement, the limit on how
 * many are held and the effect of invincibility. As ticks and lifetimes depend on time, the
 * lengths passed to game.run are part of the expectations.
 */
#include "Classes/game/warmap/CLevelObj.h"
#include "tests/fighters/Yard.h"

using namespace eng;

namespace {

// The values are ids in the game's buff table and have to agree with it. The enum is unscoped so
// that a name can be passed wherever an id is expected.
enum Buff : uint32_t {
  SECOND_WIND = 1,
  LIGHT_FEET = 2,
  FRESH_MAGAZINE = 3,
  BURNING = 11,
  FROZEN = 12,
  POISONED = 13,
  DIZZY = 14,
  STUCK = 15,
  SHOCKED = 16,
  RUSTY = 17,
  PATCHED_UP = 21,
  BATTLE_CRY = 22,
  THICK_SKIN = 23,
  MORE_BARRELS = 25,
  ANGRY = 26,
  MINE = 31,
  SPIKES = 32,
  SAW = 33,
  HOT_GROUND = 35,
  BLEEDING = 41,
  STUNG = 42,
  DAZZLED = 43,
  MARKED = 44,
  FRIGHTENED = 45,
  WITHERED = 46,
};

std::string nameOf(Buff buff) { return the<CBuffCfgMaster>().GetBuffCfgByID(buff)->name(); }

class BuffTest : public Yard {
protected:
  // Ratios of 100 in all slots but the first make a percentage visible as it is: a buff that
  // halves a defence leaves 50, one that adds 30 percent to an attack makes 130.
  static CQStageEntityObj gifted() {
    CQStageEntityObj record = heroRecord();
    record.MagicAtkRatio = record.MagicDefRatio = {0, 100, 100, 100, 100, 100};
    return record;
  }
  // The 1 says whose buff it is. CheckHasBuff and RemoveBuff have to be given the same number to
  // find it again.
  void give(CQStageEntity& fighter, uint32_t buff) { fighter.AddBuff(buff, 1, false); }

  CMainHero& hero = addHero({300, 140}, gifted());
};

TEST_F(BuffTest, EachChangesItsValuesForItsTimeAndLeavesNoTrace) {
  using S = FighterStats;
  // Each function writes the expected values into a copy of the plain stats. The whole structures
  // are compared, so a buff that also touches a value not named here fails.
  const std::pair<Buff, void (*)(S&)> cases[] = {
      {BURNING, [](S& s) { s.magicDef[MAGIC_FIRE] = 50; }},
      {POISONED, [](S& s) { s.magicDef[MAGIC_POISON] = 50; }},
      {FROZEN,
       [](S& s) {
         // All three speeds drop to 60 percent, for instance from 300 to 180 when he walks.
         s.walkSpeed = 180;
         s.backSpeed = 120;
         s.dashSpeed = 300;
         s.magicDef[MAGIC_ICE] = 50;
       }},
      {SHOCKED, [](S& s) { s.effAtk = 70; }},
      {RUSTY, [](S& s) { s.effDef = 70; }},
      {BATTLE_CRY,
       [](S& s) {
         s.effAtk = 130;
         s.magicAtk = {0, 130, 130, 130, 100, 100};
       }},
      {ANGRY,
       [](S& s) {
         s.effAtk = 150;
         s.magicAtk[MAGIC_BIOTIC] = 150;
       }},
      {MORE_BARRELS, [](S& s) { s.bulletDepth = 2; }},
      {MARKED, [](S& s) { s.bulletDamageAdj = 15; }},
      {WITHERED,
       [](S& s) {
         s.maxHP = 850;
         s.magicDef[MAGIC_BIOTIC] = 50;
       }},
      {SECOND_WIND, [](S& s) { s.isInvincible = true; }},
  };
  const S plain = hero.stats();
  for (const auto& [buff, change] : cases) {
    SCOPED_TRACE(nameOf(buff));
    S changed = plain;
    change(changed);
    give(hero, buff);
    EXPECT_EQ(hero.stats(), changed);
    // The table's own lifetime and a little more, so that the buff is over before the stats are
    // compared with the plain ones and the next buff begins.
    game.run(the<CBuffCfgMaster>().GetBuffCfgByID(buff)->livespan() + 0.2);
    EXPECT_EQ(hero.stats(), plain);
  }
}

TEST_F(BuffTest, SomeHealOrHurtOnceASecond) {
  // The sums are ticks times amount: five ticks of 55 raise 500 to 775, four of 12 leave 452, and
  // BLEEDING takes 13 in unequal parts and leaves 487.
  const std::pair<Buff, uint64_t> cases[] = {{PATCHED_UP, 500 + 5 * 55},
                                             {BURNING, 500 - 4 * 12},
                                             {STUNG, 500 - 4 * 12},
                                             {BLEEDING, 500 - 5 - 4 - 4}};
  for (const auto& [buff, left] : cases) {
    CMainHero& one = addHero();
    // Half of his health leaves room for healing as well as for harm.
    one.setHP(500);
    give(one, buff);
    game.run(7);
    EXPECT_EQ(one.getHP(), left) << nameOf(buff);
  }
}

TEST_F(BuffTest, EachHarmHurtsAtOnceWhateverItTakesThePlaceOfAndWhenever) {
  // One pass takes 1.1 seconds, so each starts about a tenth later within the second than the one
  // before. A harm that waited for a common beat of the clock would miss some of them.
  for (int frame = 0; frame < 50; ++frame) {
    SCOPED_TRACE("frame " + std::to_string(frame));
    hero.setHP(1000);
    hero.AddBuff(HOT_GROUND, 1, false);
    hero.AddBuff(MINE, 2, false);
    // No time has passed since the buffs were given, so both 4 and 80 must have been taken inside
    // AddBuff.
    EXPECT_EQ(hero.getHP(), 1000u - 4 - 80);
    hero.AddBuff(SAW, 3, false);
    game.run(1.1);
    // In 1.1 seconds the SAW hurts once, and neither of the two before it hurts again.
    EXPECT_EQ(hero.getHP(), 1000u - 4 - 80 - 50);
  }
}

TEST_F(BuffTest, NeitherATrapNorADodgeEndsHelpBeforeItsTime) {
  for (const auto& [help, next] : {std::pair{PATCHED_UP, SAW}, {SECOND_WIND, LIGHT_FEET}}) {
    give(hero, help);
    give(hero, next);
    EXPECT_TRUE(hero.CheckHasBuff(help, 1)) << help;
  }
}

TEST_F(BuffTest, RenewingItDoesNotMakeItHurtMoreOften) {
  CMainHero& once = addHero();
  CMainHero& often = addHero();
  give(once, POISONED);
  // Fifteen renewals in three seconds. If each of them struck at once or restarted the beat, the
  // two heroes would differ in health.
  for (int i = 0; i < 15; ++i) {
    give(often, POISONED);
    game.run(0.2);
  }
  EXPECT_EQ(often.getHP(), once.getHP());
}

TEST_F(BuffTest, HealthAboveALoweredMostGoesWithTheNextTick) {
  give(hero, WITHERED);
  // The lowered maximum alone takes nothing away. The next tick, here that of STUNG, brings the
  // health down to 850, and not merely by its own 12 to 988.
  EXPECT_EQ(hero.getHP(), 1000u);
  give(hero, STUNG);
  game.run(0.5);
  EXPECT_EQ(hero.getHP(), 850u);
}

TEST_F(BuffTest, WhoIsSlowedInMidRunTakesSlowerSteps) {
  hero.stateChangeByMove({1, 0});
  const float pace = hero.getArmature()->speed();
  give(hero, FROZEN);
  game.run(1.5);
  EXPECT_NEAR(hero.getArmature()->speed(), pace * 0.6f, 0.01f);
}

TEST_F(BuffTest, AFrightTakesHealthByArmourAndLevelAndGivesItBack) {
  the<CLevelObj>().setEnterLevelID(3);
  give(hero, FRIGHTENED);
  // The product is about 73.7 and its fraction is dropped.
  EXPECT_EQ(hero.getHP(), 1000u - 73);  // 60 * 1006 / 1106 * 1.5 * 0.9
  game.run(5);
  EXPECT_EQ(hero.getHP(), 1000u);
}

TEST_F(BuffTest, AHoldEndsWithTheNextActionThatItLeavesOrWithItsBuff) {
  const struct {
    Buff buff;
    // What the hold still permits. DIZZY permits neither, so nothing he does can end it early.
    bool walks, attacks;
  } cases[] = {{DIZZY, false, false}, {STUCK, false, true}, {DAZZLED, true, false}};
  for (const auto& c : cases) {
    SCOPED_TRACE(nameOf(c.buff));
    CEnemy& grunt = addMonster(kGrunt, {600, 100});
    grunt.WalkTo({0, 100});
    give(grunt, c.buff);
    EXPECT_FALSE(grunt.IsWalking());
    EXPECT_EQ(grunt.IsWalkable(), c.walks);
    EXPECT_EQ(grunt.IsAttackable(), c.attacks);
    // Both actions are tried, and the one that is permitted shakes off the hold.
    grunt.AttackWithSkillAtIdx(0);
    grunt.WalkTo({0, 100});
    game.run(1.5);
    // After 1.5 seconds STUCK and DAZZLED are gone thanks to that action, while DIZZY still holds.
    // Three seconds later it has run out too.
    EXPECT_EQ(grunt.IsWalkable() && grunt.IsAttackable(), c.walks || c.attacks);
    game.run(3);
    EXPECT_TRUE(grunt.IsWalkable() && grunt.IsAttackable());
  }
}

TEST_F(BuffTest, AHoldThatHeHasShakenOffStopsHimNoMore) {
  give(hero, STUCK);
  hero.stateChangeByAttack(true);
  hero.stateChangeByAttack(false);
  // At 300 a second this way takes ten seconds, so he can't have arrived when he is looked at
  // after four.
  hero.WalkTo(hero.position() + Point{3000, 0});
  EXPECT_TRUE(hero.IsWalking());
  game.run(4);
  EXPECT_TRUE(hero.IsWalking());
}

TEST_F(BuffTest, WhoIsBusyIsNotHeld) {
  for (const Buff buff : {DIZZY, STUCK, DAZZLED}) {
    SCOPED_TRACE(nameOf(buff));
    CEnemy& grunt = addMonster(kGrunt, {600, 100});
    Ear casts(grunt, CEnemy::SKILL_CAST_FRAME);
    // The attack has to begin before the buff comes. It is then carried through to its cast, and
    // no hold is left afterwards.
    grunt.AttackWithSkillAtIdx(0);
    give(grunt, buff);
    game.run(1.5);
    EXPECT_EQ(casts.times, 1);
    EXPECT_TRUE(grunt.IsWalkable() && grunt.IsAttackable());
  }
}

TEST_F(BuffTest, WhoIsJustWakingOrChargingIsHeldButNotForGood) {
  const struct {
    Buff buff;
    // The state after one second. A dizzy buff lets the charge go on but catches the one who is
    // waking; the other two stop both.
    ActionState waking, charging;
  } cases[] = {{DIZZY, ActionState::DIZZY, ActionState::FORWARD_DASH},
               {STUCK, ActionState::IMMOBILE, ActionState::IMMOBILE},
               {DAZZLED, ActionState::BLIND, ActionState::BLIND}};
  for (const auto& c : cases) {
    SCOPED_TRACE(nameOf(c.buff));
    CEnemy& sleeper = addMonster(kGrunt, {600, 100});
    CEnemy& bull = addMonster(kGrunt, {900, 100});
    sleeper.SleepAct();
    sleeper.Active();
    bull.ForwardDash(800);
    for (CEnemy* const monster : {&sleeper, &bull}) give(*monster, c.buff);
    game.run(1);
    EXPECT_EQ(sleeper.getMyState(), c.waking);
    EXPECT_EQ(bull.getMyState(), c.charging);
    game.run(4);
    // Getting free includes getting the AI back, or the monster would stand idle from then on.
    for (const CEnemy* const monster : {&sleeper, &bull})
      EXPECT_TRUE(monster->IsWalkable() && monster->IsAttackable() &&
                  monster->GetIsControlledByAI());
  }
}

TEST_F(BuffTest, HeldFireGoesOnWhileHeIsStuckAndAfterwards) {
  for (const float walk : {0.f, 1.f, -1.f}) {
    SCOPED_TRACE(walk);
    CMainHero& one = addHero();
    Ear shots(one, CMainHero::FIRE_EVENT);
    const auto goOn = [&](double seconds) {
      for (double time = 0; time < seconds; time += GameApplication::kFrameInterval) {
        // The pad's direction is sent before every frame, as if it were held; with walk at 0
        // nothing is sent.
        if (walk != 0) one.stateChangeByMove({walk, 0});
        game.step();
      }
    };
    one.stateChangeByAttack(true);
    goOn(0.2);
    give(one, STUCK);
    for (int second = 0; second < 4; ++second) {
      goOn(1);
      // Reads the count and resets it, so that every single second needs a shot of its own.
      EXPECT_GT(std::exchange(shots.times, 0), 0) << second;
    }
    EXPECT_EQ(one.IsWalking() || one.getMyState() == ActionState::WALK_ATTACK, walk != 0);
  }
}

TEST_F(BuffTest, OneOfTheSameKindTakesTheOldOnesPlace) {
  give(hero, FRESH_MAGAZINE);
  give(hero, SHOCKED);
  EXPECT_EQ(hero.getEffAtk(), 70u);
  // The kind matches but the number does not, so the buff stays.
  hero.RemoveBuff(SHOCKED, 2);  // somebody else's
  EXPECT_TRUE(hero.CheckHasBuff(SHOCKED, 1));
  hero.RemoveBuff(SHOCKED, 1);
  EXPECT_EQ(hero.getEffAtk(), 100u);
}

TEST_F(BuffTest, TenAreHeldAndInvincibilityWashesOffTheHarmfulOnes) {
  // Ten buffs fill the places up to THICK_SKIN, and BATTLE_CRY as the eleventh is turned away.
  for (const Buff buff : {BURNING, FROZEN, POISONED, DIZZY, STUCK, SPIKES, BLEEDING, STUNG, MARKED,
                          THICK_SKIN, BATTLE_CRY})
    give(hero, buff);
  EXPECT_FALSE(hero.CheckHasBuff(BATTLE_CRY, 1));

  // Read only now, because some of the harmful buffs may already have taken health when they were
  // given.
  const uint64_t left = hero.getHP();
  give(hero, SECOND_WIND);
  // A harm that arrives during invincibility must not take hold either, which is why he is IDLE
  // two seconds later.
  give(hero, DIZZY);
  game.run(2);
  EXPECT_EQ(hero.getMyState(), ActionState::IDLE);
  EXPECT_EQ(hero.getHP(), left);
  EXPECT_TRUE(hero.CheckHasBuff(THICK_SKIN, 1));
}

}  // namespace
