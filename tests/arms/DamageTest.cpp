/*
 * Pins the arithmetic of a fight with tables of inputs and expected results: the damage left of a
 * hit, the chance that it lands, the slices of a beam's time and the places of a skill's effects.
 * The rules are called directly, without a scene.
 */
#include "Classes/game/fight/rules/Damage.h"

#include <gmock/gmock.h>

#include "Classes/game/fight/rules/SkillPlaces.h"
#include "engine/app/Random.h"

namespace {

TEST(DamageTest, ArmourElementsAndLevelsWeighOnAHit) {
  // With this table the armour case works out as 1000 * 1000 / (1000 + 3000) = 250.
  const DamageRules plain{.halvingDefence = 1000, .elementWeight = 1, .armorRatio = 10000};
  const struct {
    const char* what;
    CEntityFightInfoBrief attack;
    Defence defence;
    DamageRules rules;
    int64_t damage;
  } cases[] = {
      {"bare", {.effAtk = 1000}, {}, plain, 1000},
      {"armour", {.effAtk = 1000}, {.effDef = 3000}, plain, 250},
      {"kind of armour", {.effAtk = 1000}, {}, {1000, 1, 7500}, 750},
      {"element ahead", {.effAtk = 1000, .magicAtkRatio = 5000}, {}, plain, 1500},
      {"at most doubled", {.effAtk = 1000, .magicAtkRatio = 90000}, {}, plain, 2000},
      {"at most halved", {.effAtk = 1000}, {.magicDefRatio = 90000}, plain, 500},
      {"levels ahead", {.effAtk = 1000, .level = 41}, {.level = 1}, plain, 3000},
      {"far behind", {.effAtk = 1000, .level = 1}, {.level = 31}, plain, 100},
      {"beyond 32 bits", {.effAtk = 1ull << 40}, {}, plain, 1ll << 40},
      {"zeros in the table", {.effAtk = 1000, .magicAtkRatio = 9}, {}, {0, 0, 10000}, 1000},
  };
  for (const auto& one : cases) {
    EXPECT_EQ(damageOf(one.attack, one.defence, one.rules), one.damage) << one.what;
  }
}

TEST(DamageTest, BetterShoesAndHigherLevelsHitMoreOften) {
  // A rating of 0 hits for certain. Others are held within 9000 to 9500, shifted by 5 percent for
  // each level between the two, and held within 7000 to 9500 again: 9300 one level up would be
  // 9765 and gives 9500; 99999 fourteen levels down would be 2850 and gives 7000.
  const struct {
    uint32_t hit;
    int32_t atkLevel;
    int chance;  // of 10000, against level 5
  } cases[] = {{0, -90, 10000}, {200, 5, 9000},   {9300, 5, 9300}, {99999, 5, 9500},
               {9000, 4, 8550}, {99999, 4, 9025}, {9000, 6, 9450}, {9300, 6, 9500},
               {9000, 1, 7200}, {99999, -9, 7000}};
  for (const auto& [hit, atkLevel, chance] : cases)
    EXPECT_EQ(hitChance(hit, atkLevel, 5), chance) << hit << " at level " << atkLevel;

  // The chance is 9000 here, and a draw hits only below it.
  eng::random().setNext({8999, 9000});
  EXPECT_TRUE(CInstanceUtils::IsCanHit(200, 5, 5));
  EXPECT_FALSE(CInstanceUtils::IsCanHit(200, 5, 5));
}

TEST(DamageTest, ABeamHurtsAtOnceAndThenInSlices) {
  // The first touch pays 0.2 seconds in advance; later ones gather until three of them make 0.18.
  BeamSlices slices;
  EXPECT_FLOAT_EQ(*slices.touch(0.06f), 0.26f);
  EXPECT_FALSE(slices.touch(0.06f));
  EXPECT_FALSE(slices.touch(0.06f));
  EXPECT_FLOAT_EQ(*slices.touch(0.06f), 0.18f);
}

TEST(SkillPlacesTest, ChasersFanOutToBothSidesInTurn) {
  // Steps of 15 degrees swing round 90: +15, -30, +45.
  const float degrees[] = {90, 105, 60, 135};
  for (uint32_t i = 0; i < 4; ++i) EXPECT_NEAR(-fanOffset(i, 4).angle(), degrees[i], 0.01);
}

TEST(SkillPlacesTest, GroundStrikesBeginOnTheHeroAndEndWithTheSection) {
  const eng::Rect section{1920, 0, 1920, 310};
  for (const float x : {1930.0f, 2800.0f, 3830.0f}) {
    const auto points = getSkillAttackPos({x, 100}, 41, 600, section);
    ASSERT_EQ(points.size(), 41u);
    EXPECT_EQ(points[0], (eng::Point{x, 100}));
    for (size_t i = 1; i < points.size(); ++i) {
      // Points 1 to 20 belong to the left of the hero, 21 to 40 to his right.
      const float left = i <= 20 ? x - 600 : x;
      const float right = i <= 20 ? x : section.right();
      EXPECT_TRUE(points[i].x >= left && points[i].x <= right) << points[i].x;
      EXPECT_TRUE(points[i].y >= section.y && points[i].y <= section.top()) << points[i].y;
    }
  }
  EXPECT_THAT(getSkillAttackPos({}, 0, 600, section), testing::IsEmpty());
  EXPECT_EQ(getSkillAttackPos({}, 3, 0, {}).size(), 3u);
}

}  // namespace
