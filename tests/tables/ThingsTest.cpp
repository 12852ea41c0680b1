// Weapons, equipment, fragments and what the player buys.
#include <map>

#include "Classes/CfgMaster/ArenaMatchCostCfgMaster.h"
#include "Classes/CfgMaster/AttrStrengthenCfgMaster.h"
#include "Classes/CfgMaster/BagenlargeCfgMaster.h"
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/CfgMaster/EquipRefitAdditionCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/ExpCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/ItemDropTipCfgMaster.h"
#include "Classes/CfgMaster/WeaponArrayBonus.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/CfgMaster/WeaponRefitAdditionCfgMaster.h"
#include "Classes/CfgMaster/WeaponStarStepCfgMaster.h"
#include "Classes/rules/Growth.h"
#include "tests/tables/TableFiles.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pointee;

using ThingsTest = TableFiles;

// The refit table gives the factor of each quality in ten-thousandths, so 12000 means 1.2. Level 1
// stands for the base value, and each further level adds the Add column once.
TEST_F(ThingsTest, AttackGrowsWithLevelColourAndWeaponArray) {
  load<CWeaponRefitAdditionCfgMaster>("WeaponRefitAdditionCfg",
                                      "Weaponrefitadditioncfg { Quality: 1 Multi: 10000 }"
                                      "Weaponrefitadditioncfg { Quality: 2 Multi: 12000 }");
  const auto& weapons = load<CWeaponCfgMaster>(
      "WeaponCfg",
      "Weaponcfg { CfgID: 1 WeaponID: 1 ATK: 1000 ATKAdd: 100 ShotSpeed: 635"
      "  AtkAttrVal: 10 AtkAttrValAdd: 5 }"
      "Weaponcfg { CfgID: 2 WeaponID: 2 ATK: 4294967295 ShotSpeed: 1 AtkAttrVal: 4294967295 }");

  EXPECT_EQ(weapons.GetWeaponAtkAdd(1, 1, 1), 500);
  // Quality 2 at level 3 gives (1000 + 2 * 100) * 1.2 = 1440, and the answer is half of that, just
  // as 500 is half of the base 1000.
  EXPECT_EQ(weapons.GetWeaponAtkAdd(1, 2, 3), 720);
  the<WeaponArrayBonus>().attack = 500;
  // The bonus counts in ten-thousandths as well: 500 adds 5 percent, and 720 * 1.05 = 756.
  EXPECT_EQ(weapons.GetWeaponAtkAdd(1, 2, 3), 756);
  // Here the level comes before the quality, the other way round than in GetWeaponAtkAdd: (10 + 2
  // * 5) * 1.2 = 24.
  EXPECT_EQ(weapons.GetWeaponAtkAttrAdd(1, 3, 2), 24);
  // Level 0 lies one step below the base, 10 - 5 = 5, so the step count must be able to go
  // negative.
  EXPECT_EQ(weapons.GetWeaponAtkAttrAdd(1, 0, 1), 5);
  // The product exceeds 32 bits and must stop at the largest int instead of wrapping round.
  EXPECT_EQ(weapons.GetWeaponAtkAttrAdd(2, 1, 2), 2147483647);

  // Quality 3 has no row in the refit table and weapon 9 none in its own; either gap makes the
  // result 0.
  EXPECT_EQ(weapons.GetWeaponAtkAdd(1, 3, 1), 0);
  EXPECT_EQ(weapons.GetWeaponAtkAdd(9, 1, 1), 0);
  EXPECT_EQ(weapons.GetWeaponCfgByID(0), nullptr);
}

TEST_F(ThingsTest, StarsAndStepsOfOneThingAreUnique) {
  // The key puts weapon ID, star and step into one number: 1 * 65536 + 2 * 256 + 3 = 66051. Of the
  // ID only the low byte counts here, so 257 meets 1 and the second row is refused.
  EXPECT_EQ(
      refusal<CWeaponCfgMaster>("WeaponCfg",
                                "Weaponcfg { CfgID: 1 WeaponID: 1 InitStar: 2 InitStep: 3 }"
                                "Weaponcfg { CfgID: 2 WeaponID: 257 InitStar: 2 InitStep: 3 }"),
      "[error]SetCfg, uKey = 66051 is dup cfg id ! idx 257, 2, 3");
  // The row IDs 5 and 6 differ; it is the same EquipID at the same star and step that is refused.
  EXPECT_EQ(refusal<CEquipmentCfgMaster>("EquipmentCfg",
                                         "EquipCfg1 { EquipCfgID: 5 EquipID: 1 InitStar: 2 }"
                                         "EquipCfg1 { EquipCfgID: 6 EquipID: 1 InitStar: 2 }"),
            "[error]SetCfg, cfgid = 6 is dup cfg id !");
  EXPECT_EQ(the<CWeaponCfgMaster>().GetWeaponCfgByID(1), nullptr);
  EXPECT_EQ(the<CEquipmentCfgMaster>().GetEquipColor(5), 1u);

  const auto& weapons = load<CWeaponCfgMaster>(
      "WeaponCfg",
      "Weaponcfg { CfgID: 3 WeaponID: 1 } Weaponcfg { CfgID: 4 WeaponID: 1 InitStar: 1 }");
  vo::WeaponCfg found;
  EXPECT_EQ(weapons.GetWeaponCfgByStarAndStep(1, 1, 0, found), 0);
  EXPECT_EQ(found.cfgid(), 4u);
  EXPECT_EQ(weapons.GetWeaponCfgByStarAndStep(1, 2, 0, found), -1);
  // Only row 4 has star 1 and step 0, so the random pick has one outcome. With 2 as the last
  // argument nothing fits, and the answer is 0.
  EXPECT_EQ(weapons.getWeaponRandByStarAndStep(1, 0, 1), 4u);
  EXPECT_EQ(weapons.getWeaponRandByStarAndStep(1, 0, 2), 0u);
}

TEST_F(ThingsTest, FragmentsOfTheBrightestWeaponsStandFirst) {
  // The weapons are loaded before the fragments, whose order depends on the stars of the weapons
  // they compose.
  load<CWeaponCfgMaster>("WeaponCfg",
                         "Weaponcfg { CfgID: 1 WeaponID: 1 InitStar: 3 }"
                         "Weaponcfg { CfgID: 2 WeaponID: 2 InitStar: 5 }");
  const auto& fragments = load<CDebrisCfgMaster>(
      "DebrisCfg",
      "Debriscfg { DebrisID: 10 ComposeType: 6 ComposeCfgID: 99 }"
      "Debriscfg { DebrisID: 11 ComposeType: 6 ComposeCfgID: 1 DebrisIcon: 'gun' }"
      "Debriscfg { DebrisID: 12 ComposeType: 6 ComposeCfgID: 2 }"
      "Debriscfg { DebrisID: 13 ComposeType: 2 DebrisIcon: 'gem' }");
  // Weapon 2 has five stars and weapon 1 three, so 12 precedes 11. Fragment 10 names a weapon that
  // does not exist and comes last instead of being dropped.
  EXPECT_THAT(fragments.getCfgIDListByType(6), Pointee(ElementsAre(12, 11, 10)));
  // A type without fragments gives a null pointer, not an empty list, so callers must test for it.
  EXPECT_EQ(fragments.getCfgIDListByType(3), nullptr);
  EXPECT_EQ(fragments.getIconPath(11), "weaponicon/gun.png");
  EXPECT_EQ(fragments.getIconPath(13), "");
}

TEST_F(ThingsTest, KeysOfSeveralColumns) {
  const auto& attributes = load<AttrStrengthenCfgMaster>(
      "AttrStrengthenCfg", "Attrstrengthencfg { Type: 1 Level: 12 AttrVal: 7 }");
  ASSERT_NE(attributes.peekLevel(1, 12), nullptr);
  // Type 11 with level 2 has the same digits in a row as type 1 with level 12; the two keys must
  // not meet.
  EXPECT_EQ(attributes.peekLevel(11, 2), nullptr);

  EXPECT_EQ(refusal<ItemDropTipCfgMaster>("ItemDropTipCfg",
                                          "ItemDropTipCfg { ID: 1 ThingID: 8 ThingType: 2 }"
                                          "ItemDropTipCfg { ID: 2 ThingID: 8 ThingType: 2 }"),
            "[error]ValidateCfg,id 2's thing id 8,type 2 is dup cfg id !");
}

TEST_F(ThingsTest, NumberedTablesStandInOrder) {
  // Qualities must run 1, 2, 3 without a gap. The index in the message counts rows from 0, so 1 is
  // the second row, where 2 was due.
  EXPECT_EQ(refusal<CEquipRefitAdditionCfgMaster>(
                "EquipRefitAdditionCfg",
                "Equiprefitadditioncfg { Quality: 1 } Equiprefitadditioncfg { Quality: 3 }"),
            "[warn]ValidateCfg,must be sorted! index 1");
  // Bag indexes start at 0, unlike the qualities above, so a first row with 1 is refused.
  EXPECT_EQ(refusal<CBagenlargeCfgMaster>("BagenlargeCfg", "Bagenlarge1 { BagIdx: 1 }"),
            "[warn]ValidateCfg, invalid bag idx 1");

  const auto& searches = load<CArenaMatchCostCfgMaster>(
      "ArenaMatchCostCfg",
      "ArenaMatchCostCfg { Num: 1 Coin: 5 } ArenaMatchCostCfg { Num: 2 Coin: 9 }");
  uint32_t coin = 7;
  // A failed call must leave the caller's value as it was, hence the 7 set beforehand.
  EXPECT_EQ(searches.GetCostCoin(0, coin), -1);
  EXPECT_EQ(coin, 7u);
  // Searches beyond the end of the table cost as much as the last row, so the tenth costs 9.
  EXPECT_EQ(searches.GetCostCoin(10, coin), 0);
  EXPECT_EQ(coin, 9u);
}

TEST_F(ThingsTest, ExperienceMayExceed32Bits) {
  // 4294967396 is 2^32 + 100 and would shrink to 100 in 32 bits. The levels also stand out of
  // order, so the row has to be found by its level.
  const auto& levels = load<ExpCfgMaster>(
      "ExpCfg", "Expcfg { Level: 2 Exp: 250 } Expcfg { Level: 1 Exp: 4294967396 }");
  EXPECT_EQ(levels.getExpCfgByID(1)->exp(), 4294967396u);
}

// The mark for better equipment compares rows, and knows nothing about levels.
TEST_F(ThingsTest, NoFeedingOutdoesEquipmentOfABetterRow) {
  constexpr uint32_t kQuality = 1;
  eng::files().start(VONDU_RESOURCES, eng::files().writablePath());
  // Nothing below means anything without the tables, so a failed load ends the test here.
  ASSERT_EQ(CCfgLoader().LoadAllCfg(), 0);
  const auto& rows = the<CEquipmentCfgMaster>().rows();
  std::map<uint32_t, uint32_t> least, most;  // what each row gives
  for (const auto& row : rows) {
    SCOPED_TRACE(row.equipname() + ", row " + std::to_string(row.equipcfgid()));
    EXPECT_GT(row.attradd(), 0u) << "each level shows a gain";
    const rules::Gear piece{.kind = vmsg::THING_EQUIPMENT, .cfgID = row.equipcfgid()};
    const rules::StarStep step = rules::starStepOf(piece).value();
    // The most a row can give is its value at the level cap of its step.
    most[piece.cfgID] = rules::equipValue(piece.cfgID, step.levelCap, kQuality);
    // A row reached by advancing starts at the level cap of the row before it, which sets its
    // least value below. try_emplace keeps that value if it is already there, and the assignment
    // replaces the base value if the rows come the other way round.
    least.try_emplace(piece.cfgID, row.attr().attrval());
    // A last step has no next row to compare with.
    if (step.isLast) continue;
    least[step.nextCfgID] = rules::equipValue(step.nextCfgID, step.levelCap, kQuality);
    EXPECT_GT(least[step.nextCfgID], most[piece.cfgID]) << "advancing";
    EXPECT_GE(the<CEquipmentCfgMaster>().GetEquipCfgByID(step.nextCfgID)->attradd(), row.attradd());
  }
  // A second pass, because the least value of a row is final only after all rows have been
  // visited. Rows of the same part are compared by base value, and the better one at its least
  // must match the other at its most.
  for (const auto& row : rows) {
    for (const auto& better : rows) {
      if (better.part() == row.part() && better.attr().attrval() > row.attr().attrval())
        EXPECT_GE(least[better.equipcfgid()], most[row.equipcfgid()])
            << better.equipcfgid() << " against " << row.equipcfgid();
    }
  }
}

// Nothing is loaded here, yet the global row can be read and an unknown item still has an icon
// name.
TEST_F(ThingsTest, EmptyTablesAnswerWithDefaults) {
  EXPECT_EQ(the<CGlobalCfg>().row().weaponlotvipcost(), 0u);
  EXPECT_STREQ(the<CItemCfgMaster>().GetItemIcon(1), "default");
}

}  // namespace
