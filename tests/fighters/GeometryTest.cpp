/*
 * Checks the geometry behind hits with numbers right at the limits: whether two outlines touch,
 * whether an offset lies in an area's shape, which depth a kind of node gets, and who counts as a
 * target. The first three tests call plain functions with values. The last two need fighters on a
 * yard, since facing, party and life decide there as well.
 */
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/fight/rules/Targets.h"
#include "tests/fighters/Yard.h"

using namespace eng;
using namespace CInstanceUtils;

namespace {

TEST(GeometryTest, BoxesAreScaledAndMirroredWithTheirFigureAndTouchingCounts) {
  // It reaches from 10 to 30, the other box 5 to either side. They touch at 30 + 5 = 35, mirrored
  // at -35, and at twice the size at 65.
  const Contour ahead{{{10, 20}, {10, 0}, {30, 0}, {30, 20}}};
  const Contour around{{{-5, 20}, {-5, 0}, {5, 0}, {5, 20}}};
  const struct {
    Point scale, other;
    bool collide;
  } cases[] = {
      {{1, 1}, {35, 0}, true},   {{1, 1}, {36, 0}, false}, {{-1, 1}, {35, 0}, false},
      {{-1, 1}, {-35, 0}, true}, {{2, 2}, {65, 40}, true}, {{2, 2}, {65, 41}, false},
  };
  for (const auto& c : cases)
    EXPECT_EQ(DoesContoursCollide(ahead, {{}, c.scale}, around, {c.other}), c.collide)
        << c.scale.x << " times, beside " << c.other.x;
}

TEST(GeometryTest, TheShapesOfAreasEndWhereTheyShould) {
  const struct {
    Point offset;
    // The rectangle is measured from its middle, so 200 by 100 ends at 100 and 50, both included.
    // The circle leaves out its own radius of 100. The T, turned to 1, keeps the right arm of the
    // cross and loses the left.
    bool circle, rect, cross, tee;
  } cases[] = {
      {{100, 0}, false, true, true, true},  {{-99, 0}, true, true, true, false},
      {{0, 50}, true, true, false, false},  {{-5, -49}, true, true, true, true},
      {{60, 30}, true, true, false, false}, {{101, 0}, false, false, false, false},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::Message() << c.offset.x << ", " << c.offset.y);
    EXPECT_EQ(IsEntityInCircle(c.offset, 100), c.circle);
    EXPECT_EQ(IsEntityInRect(c.offset, {200, 100}), c.rect);
    EXPECT_EQ(IsEntityInCross(c.offset, {200, 100}, 20), c.cross);
    EXPECT_EQ(IsEntityInT(c.offset, {200, 100}, 20, 1), c.tee);
  }
}

TEST(GeometryTest, EachKindHasItsBandOfDepths) {
  EXPECT_EQ(GetZOrderByType(Z_GROUND, 700), 0);
  EXPECT_EQ(GetZOrderByType(Z_MARKS, 350), 1500);
  EXPECT_EQ(GetZOrderByType(Z_FIGURES, 0), 3000);
  EXPECT_EQ(GetZOrderByType(Z_EFFECTS, 700), 2000);
  // At equal height an effect lies 10 above a figure.
  EXPECT_EQ(GetZOrderByType(Z_EFFECTS, 0), 3010);
}

using TargetsTest = Yard;

TEST_F(TargetsTest, ABlowLandsInFrontAndOnTheSameLevel) {
  CMainHero& hero = addHero({300, 100});
  CEnemy& grunt = addMonster(kGrunt, {390, 100});
  EXPECT_FALSE(DoTwoEntityCollide(grunt, hero, 60));
  grunt.face(-1);
  EXPECT_TRUE(DoTwoEntityCollide(grunt, hero, 60));
  // 61 higher, one more than the 60 that is passed in.
  hero.SetEnityPosition({300, 161});
  EXPECT_FALSE(DoTwoEntityCollide(grunt, hero, 60));
}

TEST_F(TargetsTest, TheFirstLivingOnesInReachAreChosen) {
  addHero({0, 0});
  addMonster(kGrunt, {100, 0}).Die();
  addMonster(kGrunt, {501, 0});
  // Expected in the order in which they were added, not by distance: 500 comes before 10, and the
  // one at 20 no longer fits into the two.
  CEnemy* const near[] = {&addMonster(kGrunt, {500, 0}), &addMonster(kGrunt, {10, 0})};
  addMonster(kGrunt, {20, 0});
  EXPECT_THAT(GetSomeTargets({}, ROLE_PARTY_ENEMY, fighters, 2, 500),
              testing::ElementsAreArray(near));
  // A count of 0 sets no limit, so all three in reach come back.
  EXPECT_EQ(GetSomeTargets({}, ROLE_PARTY_ENEMY, fighters, 0, 500).size(), 3u);
}

}  // namespace
