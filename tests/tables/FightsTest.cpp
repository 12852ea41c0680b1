// Monsters, the tower, the arena and the stages.
#include "Classes/CfgMaster/ArenaKillNumCfgMaster.h"
#include "Classes/CfgMaster/ArenaLvCfgMaster.h"
#include "Classes/CfgMaster/BattleDefRatioCfgMaster.h"
#include "Classes/CfgMaster/CVZMonsterWaveCfgMaster.h"
#include "Classes/CfgMaster/DailyInstanceCfgMaster.h"
#include "Classes/CfgMaster/EffectSoundCfgMaster.h"
#include "Classes/CfgMaster/FightKillNumCfgMaster.h"
#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/CfgMaster/MonsterShowCfgMaster.h"
#include "Classes/CfgMaster/NihilityMapLibCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "tests/tables/TableFiles.h"

namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::Ge;
using testing::IsEmpty;
using testing::Le;
using testing::Pair;

using FightsTest = TableFiles;

TEST_F(FightsTest, ArenaLevelsByScore) {
  const auto& levels = load<CArenaLvCfgMaster>("ArenaLvCfg",
                                               "ArenaLvCfg { Level: 1 Score: 100 }"
                                               "ArenaLvCfg { Level: 2 Score: 200 }"
                                               "ArenaLvCfg { Level: 3 Score: 300 }");
  // Score is the upper bound of a level: 150 is above 100 but within 200, so level 2, and 200
  // itself still is. Past the last bound the last level stays. The first pair gives the list its
  // type, an int and an unsigned.
  for (const auto& [score, wanted] : {std::pair{50, 1u}, {150, 2}, {200, 2}, {900, 3}})
    EXPECT_EQ(levels.GetCfgByScore(score)->level(), wanted) << score;
  // Levels count from 1, so 0 is outside the table just as 4 is.
  EXPECT_EQ(levels.GetOneCfg(0), nullptr);
  EXPECT_EQ(levels.GetOneCfg(4), nullptr);
}

TEST_F(FightsTest, KillStreaks) {
  const auto& kills = load<CFightKillNumCfgMaster>("FightKillNumCfg",
                                                   "FightKillNumCfg { Lev: 1 KillNum: 3 }"
                                                   "FightKillNumCfg { Lev: 2 KillNum: 5 }"
                                                   "FightKillNumCfg { Lev: 3 KillNum: 10 }");
  const auto levelOf = [](const auto* row) { return row ? row->lev() : 0; };
  // Streaks start over at the last row's 10: 13 leaves 3, which is level 1. 10 and 20 leave 0, 7
  // stays 7, and no row has these numbers, so they are silent.
  EXPECT_EQ(levelOf(kills.GeCfgByKillNum(13)), 1u);
  EXPECT_EQ(levelOf(kills.GeCfgByKillNum(5)), 2u);
  for (const uint32_t silent : {0u, 7u, 10u, 20u}) EXPECT_FALSE(kills.GeCfgByKillNum(silent));

  const auto& arena = load<CArenaKillNumCfgMaster>(
      "ArenaKillNumCfg",
      "ArenaKillNumCfg { Lev: 1 KillNum: 2 } ArenaKillNumCfg { Lev: 2 KillNum: 5 }");
  // The arena differs: it takes the first row that reaches the count, so 3 goes up to the row with
  // 5, and 99 keeps the last row.
  EXPECT_EQ(levelOf(arena.GetCfgByKillNum(2)), 1u);
  EXPECT_EQ(levelOf(arena.GetCfgByKillNum(3)), 2u);
  EXPECT_EQ(levelOf(arena.GetCfgByKillNum(99)), 2u);

  // kills still refers to the same table, whose rows this load replaces. A last row of 0 cannot
  // serve as a divisor, so no row may be found.
  load<CFightKillNumCfgMaster>("FightKillNumCfg", "FightKillNumCfg { Lev: 1 KillNum: 0 }");
  EXPECT_FALSE(kills.GeCfgByKillNum(1));
}

TEST_F(FightsTest, MapsOfTheTowerFitTheFloor) {
  const auto& maps = load<CNihilityMapLibCfgMaster>(
      "NihilityMapLibCfg",
      "NihilityMapLibCfg { ID: 1 Type: 3 MinLevel: 1 MaxLevel: 10 ForeID: 'mud' }"
      "NihilityMapLibCfg { ID: 2 Type: 3 MinLevel: 11 MaxLevel: 20 ForeID: 'mud' }"
      "NihilityMapLibCfg { ID: 3 Type: 3 MinLevel: 5 MaxLevel: 15 ForeID: 'ice' }");
  for (int draw = 0; draw < 20; ++draw) {
    // Floor 12 lies in 11 to 20 and in 5 to 15 but not in 1 to 10, which leaves rows 2 and 3;
    // asking for ice leaves row 3 alone.
    EXPECT_THAT(maps.GetNihilityMapRandByType(3, 12)->id(), AllOf(Ge(2u), Le(3u)));
    EXPECT_EQ(maps.GetNihilityMapRandByTypeAndRes(3, 12, "ice")->id(), 3u);
  }
  EXPECT_EQ(maps.GetNihilityMapRandByType(3, 25), nullptr);
  // In this draw a known type without a fitting floor is silent, while an unknown type is logged.
  // The check has to stand before the first call that logs.
  EXPECT_TRUE(lines.empty());
  EXPECT_EQ(maps.GetNihilityMapRandByType(4, 1), nullptr);
  EXPECT_EQ(lines.back(),
            "[error]GetNihilityMapRandByType, can not find type = 4 nihility map cfg");
  EXPECT_EQ(maps.GetNihilityMapRandByTypeAndRes(3, 1, "ice"), nullptr);
  EXPECT_EQ(
      lines.back(),
      "[error]GetNihilityMapRandByTypeAndRes, can not find type = 3, foreid = ice nihility map "
      "cfg");
}

TEST_F(FightsTest, MonstersDrawTheirSpeed) {
  vo::MonsterCfg monster;
  const auto speed = [&](uint32_t min, uint32_t max) {
    monster.set_minwalkspeed(min);
    monster.set_maxwalkspeed(max);
    return CMonsterCfgMaster::GetRandSpeed(monster);
  };
  // The draw starts one above the minimum: 100 to 104 gives 101 to 104, and 100 to 101 only 101. A
  // maximum below the minimum gives the minimum.
  EXPECT_EQ(speed(100, 90), 100u);
  EXPECT_EQ(speed(100, 101), 101u);
  for (int draw = 0; draw < 20; ++draw) EXPECT_THAT(speed(100, 104), AllOf(Ge(101u), Le(104u)));

  const auto& waves = load<CVZMonsterWaveCfgMaster>(
      "CVZMonsterWaveCfg", "MonsterWaveCfg { Wave: 1 Monsteravatar: 'wolf' MinSpeed: 60 }");
  // The argument counts from 0, so 0 finds Wave 1. The message adds one and names wave 2 for
  // argument 1.
  EXPECT_EQ(waves.GetCfgByWave(0)->monsteravatar(), "wolf");
  EXPECT_EQ(waves.GetCfgByWave(1), nullptr);
  EXPECT_EQ(lines.back(), "[error]GetCfgByWave, can not find wave = 2");
}

TEST_F(FightsTest, TextKeys) {
  const auto& looks = load<CMonsterShowCfgMaster>(
      "MonsterShowCfg",
      "MonsterShowCfg { Avatar: 'wolf' Monstertype: 1 } MonsterShowCfg { Avatar: 'bat' }");
  // Only one row has type 1, so the random pick is certain and can be compared. Names are matched
  // with their case.
  EXPECT_EQ(looks.GetMonsterShowCfgByShowID("wolf"), looks.GetMonsterShowCfgRand(1));
  EXPECT_EQ(looks.GetMonsterShowCfgByShowID("Wolf"), nullptr);
  EXPECT_EQ(lines.back(), "[error]GetMonsterShowCfgByShowID, can not find cfgid = Wolf");
  EXPECT_EQ(looks.GetMonsterShowCfgRand(2), nullptr);

  // The text EffectUrl must be unique here, not just EffectID; the message names the row that
  // repeats it.
  EXPECT_EQ(refusal<CEffectSoundCfgMaster>("EffectSoundCfg",
                                           "EffsoundCfg { EffectID: 1 EffectUrl: 'boom' }"
                                           "EffsoundCfg { EffectID: 2 EffectUrl: 'boom' }"),
            "[error]SetCfg, cfgid = 2 is dup cfg id !");
}

TEST_F(FightsTest, TheFirstRepeatedKeyIsNamed) {
  // The key in the message fits AtkType * 10000 + ArmorType * 100: 2 and 3 give 20300, and 1 and
  // 103 give 10000 + 10300, the same. The third row repeats a key before the fourth repeats the
  // first row's 90100.
  EXPECT_EQ(refusal<CBattleDefRatioCfgMaster>("BattleDefRatioCfg",
                                              "BattleCfg { AtkType: 9 ArmorType: 1 }"
                                              "BattleCfg { AtkType: 2 ArmorType: 3 }"
                                              "BattleCfg { AtkType: 1 ArmorType: 103 }"
                                              "BattleCfg { AtkType: 9 ArmorType: 1 }"),
            "[error]ValidateCfg, cfgid = 20300 is dup cfg id !");
}

TEST_F(FightsTest, ChaptersKeepTheOrderOfTheFile) {
  const auto& stages =
      load<CWarMapCfgMaster>("WarMapCfg",
                             "WarMapCfg { ID: 1005 WarID: 2 } WarMapCfg { ID: 7 WarID: 1 }"
                             "WarMapCfg { ID: 1001 WarID: 2 } WarMapCfg { ID: 1003 WarID: 2 }");
  std::vector<uint32_t> ids;
  for (const auto* stage : stages.getWarChapter(2)) ids.push_back(stage->id());
  EXPECT_THAT(ids, ElementsAre(1005, 1001, 1003));
  // The pair holds the lowest and the highest ID, whatever the order of the file; an unknown
  // chapter gives zeros.
  EXPECT_THAT(stages.GetIDXByWarID(2), Pair(1001, 1005));
  EXPECT_THAT(stages.getWarChapter(3), IsEmpty());
  EXPECT_THAT(stages.GetIDXByWarID(3), Pair(0, 0));
}

TEST_F(FightsTest, OpenDungeonsStandFirst) {
  const auto& dungeons = load<DailyInstanceCfgMaster>("DailyInstanceCfg",
                                                      "Instancecfg { Key: 1 OpenDay: [2, 0] }"
                                                      "Instancecfg { Key: 2 OpenDay: 0 }"
                                                      "Instancecfg { Key: 3 OpenDay: 2 }");
  std::vector<int> keys = {9};
  dungeons.sortTodayInstance(2, keys);
  // The 9 from before is dropped. Day 2 opens 1 and 3, and the closed 2 follows. On day 5 none is
  // open, and the list ends up empty instead of naming closed ones.
  EXPECT_THAT(keys, ElementsAre(1, 3, 2));
  dungeons.sortTodayInstance(5, keys);
  EXPECT_THAT(keys, IsEmpty());
  EXPECT_TRUE(dungeons.isInstanceOpen(0, 2));
  EXPECT_FALSE(dungeons.isInstanceOpen(0, 3));
  EXPECT_EQ(dungeons.getOneCfg(0), nullptr);
}

}  // namespace
