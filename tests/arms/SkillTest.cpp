/*
 * Casts skills from the tables in the shooting range and checks whom they hit, how often, how hard
 * and that their effects end. Most tests clear the range, place dummies, cast, let some seconds
 * pass and compare the letters of those hit with a string. The skill layer has to be empty
 * afterwards, because an effect that stays would also reach into the next case.
 */
#include <set>

#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "Classes/game/fight/flight/CSkillEffLayer.h"
#include "Classes/game/fight/ground/CSceneBuff.h"
#include "Classes/game/fight/scene/Roster.h"
#include "tests/arms/Range.h"

namespace {

using testing::IsEmpty;

// One skill and the exact string that whoWasHit() has to give, so a hit too many fails like one
// too few. The last field moves the caster, for skills that need a certain distance.
struct Case {
  const char* what;
  uint32_t skill;
  const char* hit;
  float casterX = 0;
};

class SkillTest : public RangeTest {
protected:
  bool isCalm() { return field().skills.getSkills().empty(); }
  // Until the test ends.
  static vo::SkillCfg& row(uint32_t skill) {
    return const_cast<vo::SkillCfg&>(*the<CSkillCfgMaster>().GetSkillCfgByID(skill));
  }
};

TEST_F(SkillTest, TheHerosSkillsHitWhomTheyPromise) {
  const Case cases[] = {
      {"a blast on the first", 101, "a"},
      {"a lance through the lane", 102, "abc"},
      {"a bee for each of four", 103, "abcd"},
      {"a mine", 104, "a"},
      {"a rectangle", 105, "ab"},
      {"ice along the ground", 106, "abc"},
      {"a beam, three times", 107, "aaabbbccc"},
      {"a circle ahead", 108, "ab"},
      {"a rocket for each", 109, "abcde"},
      {"all over the screen", 110, "abcde"},
      {"a whirl, four times", 111, "aaaabbbbdddd"},
      {"lightning on each", 112, "abcde"},
      {"a ring around him", 321, "ae"},
      {"a slam", 2, "a"},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.what);
    clear();
    lineUp(ROLE_PARTY_ENEMY);
    // Stands in the lane between a and b, where a skill that ignored sides would hit it.
    const auto ally = dummy({330, -40}, ROLE_PARTY_PLAYER);
    cast(hero(), one.skill);
    watch(4, "skill_" + std::to_string(one.skill));
    EXPECT_EQ(whoWasHit(), one.hit);
    EXPECT_THAT(ally->hits, IsEmpty());
    EXPECT_EQ(hero().getHP(), kHealth);
    EXPECT_TRUE(isCalm());
  }
}

// A hero without a player casts them at anybody so near, and must not waste them. An opponent in
// the arena chooses as if everybody stood beside him: what is for those far away he never casts.
// He stands in the middle of the screen: the farthest are beyond its edge.
TEST_F(SkillTest, AHerosSkillReachesWhomeverTheAICastsItAt) {
  constexpr uint32_t kFirstOfMonsters = 1000;
  constexpr eng::Point kMiddle{500, 0};
  for (const vo::SkillCfg& skill : the<CSkillCfgMaster>().rows()) {
    if (skill.skillid() >= kFirstOfMonsters) continue;
    EXPECT_NE(skill.castcondtype(), SKILL_CAST_TARGET_FAR) << skill.name();
    if (skill.castcondtype() != SKILL_CAST_TARGET_NEAR) continue;
    // The corners of the reach: the greatest distance at which the skill is cast, and sideways 2
    // less than its damage zone. A zone of 60 would put the target at 58 and at -58.
    const auto end = static_cast<float>(skill.castcondvalue());
    const auto lane = static_cast<float>(skill.damagezone()) - 2;
    // The first place is almost on top of the hero, for effects that might begin beyond a close
    // target.
    for (const eng::Point place : {eng::Point{30, 0}, {end, lane}, {end, -lane}}) {
      clear();
      putHero(kMiddle);
      const auto target = dummy(kMiddle + place);
      cast(hero(), skill.skillid());
      game.run(4);
      EXPECT_FALSE(target->hits.empty()) << skill.name() << " at " << place.x << ", " << place.y;
    }
  }
}

TEST_F(SkillTest, ABlastHurtsWhoeverSetsItOff) {
  std::set<std::string> figures;
  for (const vo::MonsterCfg& monster : the<CMonsterCfgMaster>().rows()) {
    // One monster stands for all with the same figure.
    if (!figures.insert(monster.avatar()).second) continue;
    // The dummies stand at different heights, so that the ball meets, grazes or misses the figure.
    // Whether it does is left open; what counts is that bursting and hurting go together.
    for (const float aside : {-160.0f, -80.0f, 0.0f, 80.0f}) {
      clear();
      const auto target = dummy({400, aside}, ROLE_PARTY_ENEMY, monster.id());
      cast(hero(), 101);
      bool hasBurst = false;
      // Looked at in each frame, since a burst ball may be gone by the end of the run.
      for (int i = 0; i < 90; ++i) {
        game.step();
        for (const CSkillEffLayer& ball : field().skills.getSkills())
          hasBurst = hasBurst || ball.getFlyState() == CSkillEffLayer::FlyState::HITTING;
      }
      EXPECT_EQ(hasBurst, !target->hits.empty()) << monster.avatar() << " at " << aside;
    }
  }
}

// The hero, at whom some of them aim, stands beside b.
TEST_F(SkillTest, TheMonstersSkillsHitWhomTheyPromise) {
  const Case cases[] = {
      {"a punch from too far", 1001, ""},
      {"a shot", 1004, "a"},
      {"a hammer", 1005, "a"},
      {"a bomb", 1006, "a"},
      {"a charge", 1007, "a"},
      {"a crack with two effects, ahead only", 1013, "aa"},
      {"a gun after winding up", 1014, "a", 70},
      {"a leap", 1020, "b", 290},
      {"slime for the first three", 20011, "ab"},
      {"a searchlight", 20022, "abc"},
      {"a cross", 20023, "abc"},
      {"a breath at the hero", 20031, "b"},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.what);
    clear();
    // He has no letter, so a hit on him does not show in the string.
    putHero({500, -10});
    // The line is on the hero's side this time, as the caster is an enemy.
    lineUp(ROLE_PARTY_PLAYER);
    const auto caster = dummy({one.casterX, 0});
    caster->face(1);
    cast(*caster, one.skill);
    watch(4, "skill_" + std::to_string(one.skill));
    EXPECT_EQ(whoWasHit(), one.hit);
    EXPECT_EQ(caster->getHP(), kHealth);
    // Four seconds later the caster must also have finished the action, not only the effect.
    EXPECT_EQ(caster->getMyState(), ActionState::IDLE);
    EXPECT_TRUE(isCalm());
  }
}

TEST_F(SkillTest, EveryEffectAlsoEndsWhenItIsCastToTheLeftAtNobody) {
  hero().setIsInvincible(true);
  putHero({900, 0});
  for (const auto& skill : the<CSkillCfgMaster>().rows()) {
    // On the hero's side, so that there is no enemy on the stage at all: an effect has to end by
    // its own distance or time.
    const auto caster = dummy({600, 60}, ROLE_PARTY_PLAYER);
    caster->face(-1);
    cast(*caster, skill.skillid());
    game.run(1);
    // Large steps of 0.1 seconds allow each effect 12 more seconds without drawing out the test.
    for (int i = 0; i < 120 && !isCalm(); ++i) game.stepper().step(0.1f);
    EXPECT_TRUE(isCalm()) << skill.name();
    // An effect that failed to end is taken away here, so that it fails its own skill only.
    field().clearFlight();
    scene->roster().remove(*caster);
  }
}

TEST_F(SkillTest, ABlowStrikesTheNearestEnemyOnly) {
  const auto caster = dummy({300, 0});
  const auto farther = dummy({420, 0}, ROLE_PARTY_PLAYER);
  const auto nearer = dummy({380, 20}, ROLE_PARTY_PLAYER);
  // The mate is nearer than both enemies, at 40 against 80 and 120, and must still be passed over.
  const auto mate = dummy({340, 0});
  caster->face(1);
  cast(*caster, 1001);
  game.run(1);
  // Levels are equal and there is no defence, so the whole attack arrives.
  EXPECT_FLOAT_EQ(nearer->damage(), kAttack);
  EXPECT_EQ(nearer->hits.at(0).atkLevel, 1);
  EXPECT_EQ(farther->damage() + mate->damage(), 0);
}

TEST_F(SkillTest, ARowsEffectsGoToTheSidesThatTheyName) {
  const auto caster = dummy({400, 0});
  const auto mate = dummy({300, 0});
  const auto enemy = dummy({520, 0}, ROLE_PARTY_PLAYER);
  caster->face(1);

  cast(*caster, 1013);  // 120 percent, and 15 points
  game.run(1.5);
  // Both effects of the row together: 1000 * 1.2 + 15 = 1215.
  EXPECT_FLOAT_EQ(enemy->damage(), kAttack * 1.2f + 15);

  // Full health would hide the healing.
  for (Dummy* each : {caster.get(), mate.get(), enemy.get()}) each->setHP(100);
  cast(*caster, 1008);  // heals its own side
  game.run(2);
  EXPECT_GT(caster->getHP(), 100u);
  EXPECT_GT(mate->getHP(), 100u);
  EXPECT_EQ(enemy->getHP(), 100u);

  cast(*caster, 1016);  // makes itself angry
  cast(hero(), 311);    // as the hero does
  game.run(1.5);
  EXPECT_EQ(caster->getEffAtk(), kAttack * 15 / 10);
  EXPECT_EQ(hero().getEffAtk(), kAttack * 13 / 10);
  EXPECT_EQ(mate->getEffAtk(), kAttack);
}

TEST_F(SkillTest, GroundStrikesWarnFirstAndCanBeLeft) {
  for (const uint32_t skill : {20002, 20032}) {
    clear();
    // The dummy shares the spot with the hero and stays when he leaves: it shows that the strikes
    // come down where they warned, while he shows that walking away helps.
    line = {dummy({}, ROLE_PARTY_PLAYER)};  // on the hero's spot
    cast(*dummy({600, 0}), skill);
    game.run(1.2);
    game.savePicture("arms_warnings_" + std::to_string(skill) + ".png");
    EXPECT_FALSE(isCalm());
    EXPECT_EQ(whoWasHit(), "");
    putHero({1000, 0});
    watch(3, "skill_" + std::to_string(skill));
    // Several strikes may land on it, hence only the beginning is compared.
    EXPECT_THAT(whoWasHit(), testing::StartsWith("a"));
    EXPECT_EQ(hero().getHP(), kHealth);
    EXPECT_TRUE(isCalm());
  }
}

TEST_F(SkillTest, WhatFliesAndWhatStillFallsOutlivesItsCaster) {
  auto caster = dummy({700, 0});
  caster->face(-1);
  cast(*caster, 1004);
  game.run(0.5);
  // The shot is still on its way when its caster leaves the roster.
  scene->roster().remove(*caster);
  caster = dummy({700, 0});
  cast(*caster, 20002);
  game.run(0.9);
  scene->roster().remove(*caster);
  // Gives up the test's own reference as well, so the strikes cannot lean on it.
  caster.reset();
  game.run(4);
  // Asks for more than one plain hit of 1000.
  EXPECT_LT(hero().getHP(), kHealth - kAttack);
  EXPECT_TRUE(isCalm());
}

TEST_F(SkillTest, AMineWaitsForItsEnemyButNotForEver) {
  cast(hero(), 104);
  game.run(4);
  ASSERT_FALSE(isCalm());
  // Read from the live effect, so the test need not know how far ahead a mine is laid.
  const eng::Point mine = (*field().skills.getSkills().begin()).position() - kOrigin;
  EXPECT_EQ(mine.y, 0);
  // The second dummy stands aside of the mine and shows that the explosion reaches beyond whoever
  // sets it off.
  line = {dummy(mine), dummy(mine + eng::Point{90, 30})};
  game.run(1);
  EXPECT_EQ(whoWasHit(), "ab");

  clear();
  cast(hero(), 104);
  game.run(10);
  EXPECT_TRUE(isCalm());
}

TEST_F(SkillTest, ASnowballLeavesIceUnderWhomItHits) {
  const auto caster = dummy({400, 0});
  caster->face(-1);
  cast(*caster, 1010);
  game.run(1.5);
  ASSERT_EQ(field().floorBuffs.getSceneBuffs().size(), 1u);
  // The hero stands at the origin, so the ice has to lie at his feet and not at the caster's.
  EXPECT_NEAR((*field().floorBuffs.getSceneBuffs().begin()).position().x, kOrigin.x, 1);
}

TEST_F(SkillTest, ADashEndsAtTheStagesEdge) {
  putHero({600, 0});
  // At 140 on the map, with the left edge close behind 0.
  const auto caster = dummy({-280, 0});
  caster->face(-1);
  cast(*caster, 1015);
  game.run(3);
  // Half its width from the edge, give or take 21: it has neither left the stage nor stopped far
  // short.
  EXPECT_NEAR(caster->position().x, caster->getCenterToSides(), 21);
}

TEST_F(SkillTest, ZerosInARowMakeNoEffectThatStays) {
  // Enemies stand ready, so that an empty string at the end means that nothing reached them.
  lineUp(ROLE_PARTY_ENEMY);
  for (const uint32_t skill : {101, 103, 104, 109, 112, 1006, 20002, 20031}) {
    // Changed before the cast, which is to work with the zeros from its start.
    row(skill).set_flyspeed(0);
    row(skill).set_targetcnt(0);
    row(skill).set_castdist(0);
    row(skill).set_castaction("skill_attack");
    cast(hero(), skill);
    game.run(1);
    EXPECT_TRUE(isCalm()) << skill;
  }
  EXPECT_EQ(whoWasHit(), "");
}

TEST_F(SkillTest, TheLastKillMayClearTheMapInTheMiddleOfAHit) {
  scene->clearsAtKill = true;
  for (const uint32_t skill : {101, 105, 108, 109, 112}) {
    clear();
    // One unit apart and with one point of health, so one hit covers all three and the first death
    // clears the roster while the others are still to come. No reference is kept here, so they may
    // be freed at that moment.
    for (const float x : {300.0f, 301.0f, 302.0f}) dummy({x, 0})->setHP(1);
    cast(hero(), skill);
    game.run(3);
    EXPECT_EQ(scene->roster().getMonsterNumOnStage(), 0u) << skill;
    EXPECT_TRUE(isCalm()) << skill;
  }
}

}  // namespace
