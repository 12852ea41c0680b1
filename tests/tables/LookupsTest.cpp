// Lookups that do more than find a row by its key.
#include <functional>

#include "Classes/CfgMaster/ArenaLvCfgMaster.h"
#include "Classes/CfgMaster/BagenlargeCfgMaster.h"
#include "Classes/CfgMaster/CVZMonsterWaveCfgMaster.h"
#include "Classes/CfgMaster/EntryCfgMaster.h"
#include "Classes/CfgMaster/EntryGroupCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/ExpCfgMaster.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/CfgMaster/WeaponLotteryCfgMaster.h"
#include "Classes/CfgMaster/WeaponRefitCfgMaster.h"
#include "Classes/CfgMaster/WeaponStarStepCfgMaster.h"
#include "tests/tables/TableFiles.h"

namespace {

using testing::PrintToString;

using LookupsTest = TableFiles;

// All tables are loaded first, since load() clears the logged lines. Then each lookup is asked for
// key 2, which must answer in silence, and for key 9, which must give its fallback and its own log
// line, if it has one.
TEST_F(LookupsTest, AKeyThatIsThereAndOneThatIsMissing) {
  // The weapon IDs differ because star and step are 0 in all three rows, and rows alike in all
  // three columns are refused as duplicates.
  const auto& weapons = load<CWeaponCfgMaster>("WeaponCfg",
                                               "Weaponcfg { CfgID: 7 WeaponID: 1 WeaponType: 2 }"
                                               "Weaponcfg { CfgID: 8 WeaponID: 2 WeaponType: 1 }"
                                               "Weaponcfg { CfgID: 9 WeaponID: 3 WeaponType: 2 }");
  // Both rows belong to star 2, and the lookup must give step 4, the row whose NextStar leads on
  // to 3.
  const auto& steps =
      load<CWeaponStarStepCfgMaster>("WeaponStarStepCfg",
                                     "Weaponstarstepcfg { Star: 2 Step: 3 NextStar: 2 }"
                                     "Weaponstarstepcfg { Star: 2 Step: 4 NextStar: 3 }");
  // The lookup answers with positions in the table, not with IDs: type 2 stands in the first and
  // third rows, so { 0, 2 }.
  const auto& refits = load<CWeaponRefitCfgMaster>(
      "WeaponRefitCfg",
      "Weaponrefitcfg { WeaponTypeID: 2 Color: 2 } Weaponrefitcfg { WeaponTypeID: 1 Color: 2 }"
      "Weaponrefitcfg { WeaponTypeID: 2 Color: 3 }");
  // Type 2 has a single row, so the answer is 7 however the lookup picks among the rows of a type.
  const auto& prizes = load<CWeaponLotteryCfgMaster>(
      "WeaponLotteryCfg",
      "Weaponlotterycfg { ID: 5 Type: 1 } Weaponlotterycfg { ID: 6 Type: 1 }"
      "Weaponlotterycfg { ID: 7 Type: 2 }");
  const auto& equipment =
      load<CEquipmentCfgMaster>("EquipmentCfg", "EquipCfg1 { EquipCfgID: 2 EquipName: 'Boots' }");
  // The IDs are out of order on purpose of the check: { 4, 3 } shows that the order of the table
  // is kept.
  const auto& items = load<CItemCfgMaster>(
      "ItemCfg", "Itemcfg { ItemID: 4 ItemType: 2 } Itemcfg { ItemID: 3 ItemType: 2 }");
  // GetGold(1, 2) adds the prices of both ends, 20 + 30 = 50. A last index of 9 lies beyond the
  // table and gives 0 without a log line.
  const auto& bag = load<CBagenlargeCfgMaster>(
      "BagenlargeCfg",
      "Bagenlarge1 { BagIdx: 0 Price: 10 } Bagenlarge1 { BagIdx: 1 Price: 20 }"
      "Bagenlarge1 { BagIdx: 2 Price: 30 }");
  // The total for level 2 includes level 2 itself: 100 + 250 = 350. Level 9 has no row and gives
  // 0.
  const auto& levels = load<ExpCfgMaster>(
      "ExpCfg",
      "Expcfg { Level: 1 Exp: 100 } Expcfg { Level: 2 Exp: 250 } Expcfg { Level: 3 Exp: 400 }");
  // Level 2 lists its entries in table order, 7 before 3. Entry 2 is found through the child list
  // of entry 5, which makes 5 its parent.
  const auto& entries = load<EntryCfgMaster>("EntryCfg",
                                             "Entrycfg { EntryID: 7 NeedLevel: 2 }"
                                             "Entrycfg { EntryID: 3 NeedLevel: 2 }"
                                             "Entrycfg { EntryID: 5 ChildEntryID: [1, 2] }");
  const auto& groups =
      load<EntryGroupCfgMaster>("EntryGroupCfg", "Entrygroupcfg { EntryGroupID: 4 EntryID: 2 }");
  // With equal limits the random speed can only be 50. A wave without a row falls back to 80.
  const auto& waves = load<CVZMonsterWaveCfgMaster>(
      "CVZMonsterWaveCfg", "MonsterWaveCfg { Wave: 3 MinSpeed: 50 MaxSpeed: 50 }");
  // A score equal to a row's Score still belongs to that row, so 2 lies in (0, 2). A score of 9 is
  // above the last row, whose 5 becomes the lower end, with 400 as the upper one.
  const auto& arena = load<CArenaLvCfgMaster>(
      "ArenaLvCfg", "ArenaLvCfg { Level: 1 Score: 2 } ArenaLvCfg { Level: 2 Score: 5 }");

  const struct {
    std::function<std::string(uint32_t key)> ask;
    const char* there;    // what it answers for 2
    const char* missing;  // and for 9
    // Stays empty for the lookups whose miss must log nothing.
    const char* line = "";
  } lookups[] = {
      {[&](uint32_t type) { return PrintToString(weapons.getWeaponsByType(type)); }, "{ 7, 9 }",
       "{}", "[error]getWeaponsByType, can not find type = 9 weapon"},
      {[&](uint32_t star) {
         const auto* const row = steps.GetWeaponStarMaterialsByStar(star);
         return row ? std::to_string(row->step()) : "";
       },
       "4", "", "[error]GetWeaponStarMaterialsByStar, can not find material by star = 9"},
      {[&](uint32_t type) { return PrintToString(refits.getRefitArrByType(type)); }, "{ 0, 2 }",
       "{}", "[error]getRefitArrByType, can not find type = 9 refit"},
      {[&](uint32_t type) {
         const auto* const row = prizes.GetWeaponLotteryCfg(static_cast<int>(type));
         return row ? std::to_string(row->id()) : "";
       },
       "7", "", "[warn]GetWeaponLotteryCfg,invalid lot type 9"},
      {[&](uint32_t id) { return equipment.GetEquipName(id); }, "Boots", "",
       "[error]GetEquipName, can not find cfgid = 9 equipment"},
      {[&](uint32_t id) { return std::to_string(equipment.CheckJob(id, 1)); }, "0", "0",
       "[warn]CheckJob, get equipment cfg 9 fail"},
      {[&](uint32_t type) { return PrintToString(items.GetItemsByType(type)); }, "{ 4, 3 }", "{}",
       "[warn]GetItemsByType, can not find items by type = 9"},
      {[&](uint32_t last) { return std::to_string(bag.GetGold(1, last)); }, "50", "0"},
      {[&](uint32_t level) { return std::to_string(levels.getNextTotalExp(level)); }, "350", "0"},
      {[&](uint32_t level) { return PrintToString(entries.getLevelEntrys(level)); }, "{ 7, 3 }",
       "{}"},
      {[&](uint32_t entry) { return std::to_string(entries.getParentEntryID(entry)); }, "5", "0"},
      {[&](uint32_t entry) { return std::to_string(groups.getEntryGroupID(entry)); }, "4", "0"},
      {[&](uint32_t wave) { return std::to_string(waves.getRandSpeed(static_cast<int>(wave))); },
       "50", "80"},
      {[&](uint32_t score) {
         int low = 0, high = 0;
         arena.GetLvRange(static_cast<int>(score), low, high);
         return PrintToString(std::pair(low, high));
       },
       "(0, 2)", "(5, 400)"},
  };
  for (const auto& lookup : lookups) {
    // Cleared for each lookup, so that the line of an earlier miss is not taken for one of this
    // hit.
    lines.clear();
    EXPECT_EQ(lookup.ask(2), lookup.there);
    EXPECT_THAT(lines, testing::IsEmpty());
    EXPECT_EQ(lookup.ask(9), lookup.missing);
    // Only the last line is compared; a lookup that logs nothing is matched by the empty default.
    EXPECT_EQ(lines.empty() ? "" : lines.back(), lookup.line);
  }
}

}  // namespace
