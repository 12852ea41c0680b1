// Entries, guides, the city's scenes and what the player does there.
#include "Classes/CfgMaster/DailyTaskAwardCfgMaster.h"
#include "Classes/CfgMaster/EntryCfgMaster.h"
#include "Classes/CfgMaster/EntryGroupCfgMaster.h"
#include "Classes/CfgMaster/GuideStepCfgMaster.h"
#include "Classes/CfgMaster/NameCfgMaster.h"
#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "Classes/CfgMaster/QiangHunCfgMaster.h"
#include "tests/tables/TableFiles.h"

namespace {

using testing::AnyOf;
using testing::ElementsAre;
using testing::IsEmpty;

using CityTest = TableFiles;

TEST_F(CityTest, TheFirstEntryThatNamesAModuleLeadsToIt) {
  // Both rows name module 20. The one that stands first in the file wins, although 3 is the
  // smaller ID. A module that no row names gives 0.
  const auto& entries = load<EntryCfgMaster>("EntryCfg",
                                             "Entrycfg { EntryID: 7 NeedLevel: 10 ModuleID: 20 }"
                                             "Entrycfg { EntryID: 3 NeedLevel: 10 ModuleID: 20"
                                             "  ChildEntryID: 7 }");
  EXPECT_EQ(entries.getEntryIDByModuleID(20), 7u);
  EXPECT_EQ(entries.getEntryIDByModuleID(21), 0u);
}

TEST_F(CityTest, AnEntryBelongsToOneGroup) {
  // Entry 6 is in both groups, so the load is refused, and the message names the later row.
  EXPECT_EQ(refusal<EntryGroupCfgMaster>("EntryGroupCfg",
                                         "Entrygroupcfg { EntryGroupID: 1 EntryID: [5, 6] }"
                                         "Entrygroupcfg { EntryGroupID: 2 EntryID: 6 }"),
            "[error]SetCfg, The key is already exist! EntryGroupID=2 EntryID=6");
}

TEST_F(CityTest, StepsOfAGuide) {
  const auto& steps = load<GuideStepCfgMaster>(
      "GuideStepCfg",
      "Guidestepcfg { GuideID: 3 StepID: 1 } Guidestepcfg { GuideID: 4 StepID: 1 }"
      "Guidestepcfg { GuideID: 3 StepID: 2 }");
  // The row of guide 4 in between does not break up guide 3. Places count from 0, so place 1 holds
  // step 2.
  ASSERT_EQ(steps.getSteps(3).size(), 2u);
  EXPECT_EQ(steps.getSteps(3)[1]->stepid(), 2u);
  EXPECT_THAT(steps.getSteps(5), IsEmpty());
}

TEST_F(CityTest, TheCityHasTwoEnds) {
  const auto& scenes = load<OSDCfgMaster>(
      "OSDCfg", "Osdcfg { SceneID: 30 } Osdcfg { SceneID: 10 } Osdcfg { SceneID: 20 }");
  // Neighbours follow the order of the file, 30, 10, 20, and not the IDs. At either end the scene
  // itself comes back, so the chain does not wrap. An ID outside the table gives null, without a
  // logged line.
  EXPECT_EQ(scenes.getNextOSDCfg(30)->sceneid(), 10u);
  EXPECT_EQ(scenes.getNextOSDCfg(20)->sceneid(), 20u);
  EXPECT_EQ(scenes.getPrevOSDCfg(30)->sceneid(), 30u);
  EXPECT_EQ(scenes.getPrevOSDCfg(10)->sceneid(), 30u);
  EXPECT_EQ(scenes.getNextOSDCfg(40), nullptr);
  EXPECT_TRUE(lines.empty());
}

TEST_F(CityTest, TheFirstRangeWithTheLevelCounts) {
  const auto& awards =
      load<DailyTaskAwardCfgMaster>("DailyTaskAwardCfg",
                                    "Dailytaskawardcfg { StartLv: 1 EndLv: 20 MainAwardType: 2 }"
                                    "Dailytaskawardcfg { StartLv: 10 EndLv: 30 MainAwardType: 2 }");
  // Level 15 lies in both ranges and takes the first row; 25 is past 20 and falls to the second.
  // Comparing addresses proves which row was chosen.
  EXPECT_EQ(awards.getDailyTaskAwardCfg(15, 2), &awards.rows()[0]);
  EXPECT_EQ(awards.getDailyTaskAwardCfg(25, 2), &awards.rows()[1]);
  EXPECT_EQ(awards.getDailyTaskAwardCfg(31, 2), nullptr);
  EXPECT_EQ(awards.getDailyTaskAwardCfg(15, 3), nullptr);

  const auto& souls =
      load<CQiangHunCfgMaster>("QiangHunCfg",
                               "Qianghuncfg { Layer: 1 MinLevel: 1 MaxLevel: 10 }"
                               "Qianghuncfg { Layer: 1 MinLevel: 11 MaxLevel: 20 }");
  // A range includes its MinLevel, so 11 belongs to the second row.
  EXPECT_EQ(souls.GetCfgByLayerAndLev(1, 11), &souls.rows()[1]);
  EXPECT_EQ(souls.GetCfgByLayerAndLev(1, 21), nullptr);
}

TEST_F(CityTest, RandomNamesJoinTwoParts) {
  // Has to come before the load, while the table is still empty.
  EXPECT_EQ(the<CNameCfgMaster>().GetRandName(), "");
  const auto& names = load<CNameCfgMaster>(
      "NameCfg",
      "NameCfg { ID: 1 FirstName: 'Red' SecondNameMale: 'Fox' SecondNameFemale: 'Owl' }");
  // The draw is random, so both joined names are accepted each time and the test does not hang on
  // chance.
  for (int draw = 0; draw < 10; ++draw) {
    EXPECT_THAT(names.GetRandName(), AnyOf("RedFox", "RedOwl"));
  }
}

}  // namespace
