/*
 * Checks how weapons take in experience, how they step up in stars and what a purchase costs,
 * against small tables that can be worked out by hand. The fixture loads the same weapons, levels
 * and star step before each weapon test. The price test needs none of them and builds its item
 * itself.
 */
#include "Classes/rules/Growth.h"

#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/CfgMaster/WeaponLevelCfgMaster.h"
#include "Classes/CfgMaster/WeaponStarStepCfgMaster.h"
#include "Classes/rules/Prices.h"
#include "tests/tables/TableFiles.h"

namespace {

class GrowthTest : public TableFiles {
protected:
  void SetUp() override {
    TableFiles::SetUp();
    load<CWeaponCfgMaster>("WeaponCfg",
                           "Weaponcfg { CfgID: 1 WeaponID: 1 InitStar: 1 ExpMulti: 15000 }"
                           "Weaponcfg { CfgID: 2 WeaponID: 2 InitStar: 1 ExpMulti: 0 }");
    load<CWeaponLevelCfgMaster>("WeaponLevelCfg",
                                "Weaponlevelcfg { Level: 1 Exp: 100 }"
                                "Weaponlevelcfg { Level: 2 Exp: 200 }"
                                "Weaponlevelcfg { Level: 3 Exp: 300 }"
                                "Weaponlevelcfg { Level: 4 Exp: 400 }");
    // The step asks for level 3, which caps weapons of one star. The level table goes on to 4, so
    // the cap cannot come from its end.
    load<CWeaponStarStepCfgMaster>("WeaponStarStepCfg",
                                   "Weaponstarstepcfg { Star: 1 NextStar: 2 NeedLevel: 3 }");
  }
};

TEST_F(GrowthTest, ExperienceIsScaledEverywhereAndEndsAtTheCap) {
  const rules::Gear weapon{.cfgID = 1, .exp = 120};
  // ExpMulti counts in ten-thousandths: 15000 makes level 1 cost 150, of which 120 are there. The
  // cap adds the 300 of level 2 to the 30 still due.
  EXPECT_EQ(rules::expToNextLevel(weapon), 30u);
  EXPECT_EQ(rules::expToCap(weapon), 330u);

  // 29 more give 149 of 150, cut to 99 percent. 330 reach level 3 exactly, and whatever is fed
  // beyond that is dropped.
  const struct {
    uint64_t fed;
    int percent;
    uint32_t level;
    uint64_t exp;
  } cases[] = {{0, 80, 1, 120},    {29, 99, 1, 149}, {30, 100, 2, 0},
               {329, 100, 2, 299}, {330, 100, 3, 0}, {50'000'000, 100, 3, 0}};
  for (const auto& each : cases) {
    EXPECT_EQ(rules::expPercent(weapon, each.fed), each.percent) << each.fed;
    EXPECT_EQ(rules::fed(weapon, each.fed).level, each.level) << each.fed;
    EXPECT_EQ(rules::fed(weapon, each.fed).exp, each.exp) << each.fed;
  }
}

TEST_F(GrowthTest, GapsInTheTablesStopNothing) {
  EXPECT_EQ(rules::expPercent({.cfgID = 2}), 100);  // a level that takes nothing
  // No weapon with two stars is loaded, so the step exists but leads to ID 0.
  EXPECT_EQ(rules::starStepOf({.cfgID = 1})->nextCfgID, 0u);

  const rules::Gear unknown{.cfgID = 9};
  EXPECT_EQ(rules::expPercent(unknown), 0);
  EXPECT_EQ(rules::fed(unknown, 1000).level, 1u);
  EXPECT_FALSE(rules::starStepOf(unknown));
}

TEST(PricesTest, TenPiecesAreCheaperUpToAThresholdOfTenAndOneNever) {
  const struct {
    uint32_t threshold, count;
    uint64_t price;
  } cases[] = {{10, 1, 30}, {10, 10, 270}, {11, 10, 300}, {0, 10, 270}, {0, 1, 30}};
  // 10 pieces at 30 cost 300, and 9000 ten-thousandths of that are 270.
  for (const auto& each : cases) {
    com::cfg::vo::ItemCfg item;
    item.set_buyprice(30);
    item.set_discount(9000);
    item.set_discountthreshold(each.threshold);
    EXPECT_EQ(rules::buyPrice(item, each.count), each.price) << each.threshold;
  }
}

}  // namespace
