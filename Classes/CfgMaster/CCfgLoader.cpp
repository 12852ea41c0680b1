/*
 * Turns three fixed lists of table names into loaded masters. Each entry pairs a file name with a
 * function that runs Init on one master, so that a single loop, loadTables, can treat masters of
 * different types alike. LoadInitCfg runs the start list alone; LoadAllCfg runs one list before
 * it, the start list again and one list after it. The first nonzero result ends the run and goes
 * to the caller. A missing file that loads as an empty table does not end it and shows only in
 * m_badFile, which both operations fill.
 */
#include "Classes/CfgMaster/CCfgLoader.h"

#include <span>

#include "Classes/CfgMaster/AIParamCfgMaster.h"
#include "Classes/CfgMaster/ActCfgMaster.h"
#include "Classes/CfgMaster/ArenaBossLevCfgMaster.h"
#include "Classes/CfgMaster/ArenaBuyNumCfgMaster.h"
#include "Classes/CfgMaster/ArenaDailyAwardCfgMaster.h"
#include "Classes/CfgMaster/ArenaFightAwardCfgMaster.h"
#include "Classes/CfgMaster/ArenaKillNumCfgMaster.h"
#include "Classes/CfgMaster/ArenaLvCfgMaster.h"
#include "Classes/CfgMaster/ArenaMapLibCfgMaster.h"
#include "Classes/CfgMaster/ArenaMatchCostCfgMaster.h"
#include "Classes/CfgMaster/ArenaRandHeroCfgMaster.h"
#include "Classes/CfgMaster/ArenaRuleCfgMaster.h"
#include "Classes/CfgMaster/AttrStrengthenCfgMaster.h"
#include "Classes/CfgMaster/BagenlargeCfgMaster.h"
#include "Classes/CfgMaster/BattleDefRatioCfgMaster.h"
#include "Classes/CfgMaster/BattleSysCfgMaster.h"
#include "Classes/CfgMaster/BossChallengeInstanceCfgMaster.h"
#include "Classes/CfgMaster/BubbleLibCfgMaster.h"
#include "Classes/CfgMaster/BuffCfgMaster.h"
#include "Classes/CfgMaster/BuildItemCfgMaster.h"
#include "Classes/CfgMaster/BulletCfgMaster.h"
#include "Classes/CfgMaster/BuyInstanceCfgMaster.h"
#include "Classes/CfgMaster/CVZMonsterCfgMaster.h"
#include "Classes/CfgMaster/CVZMonsterWaveCfgMaster.h"
#include "Classes/CfgMaster/CardCfgMaster.h"
#include "Classes/CfgMaster/ConstantCfgMaster.h"
#include "Classes/CfgMaster/CostCfgMaster.h"
#include "Classes/CfgMaster/DailyActCfgMaster.h"
#include "Classes/CfgMaster/DailyInstanceCfgMaster.h"
#include "Classes/CfgMaster/DailyRegAwardCfgMaster.h"
#include "Classes/CfgMaster/DailyTaskAwardCfgMaster.h"
#include "Classes/CfgMaster/DailyTaskCfgMaster.h"
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/CfgMaster/DotaLvCfgMaster.h"
#include "Classes/CfgMaster/EffectSoundCfgMaster.h"
#include "Classes/CfgMaster/EliteAwardLibCfgMaster.h"
#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/EndlessCfgMaster.h"
#include "Classes/CfgMaster/EntryCfgMaster.h"
#include "Classes/CfgMaster/EntryGroupCfgMaster.h"
#include "Classes/CfgMaster/EquipExpItemCfgMaster.h"
#include "Classes/CfgMaster/EquipLevelCfgMaster.h"
#include "Classes/CfgMaster/EquipRefitAdditionCfgMaster.h"
#include "Classes/CfgMaster/EquipRefitCfgMaster.h"
#include "Classes/CfgMaster/EquipStarStepCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/ErrorCodeMaster.h"
#include "Classes/CfgMaster/EvolutionSkillCfgMaster.h"
#include "Classes/CfgMaster/EvolutionSkillExpCfgMaster.h"
#include "Classes/CfgMaster/EvolutionSkillGrowCfgMaster.h"
#include "Classes/CfgMaster/ExpCfgMaster.h"
#include "Classes/CfgMaster/FightGuideCfgMaster.h"
#include "Classes/CfgMaster/FightGuideMapCfgMaster.h"
#include "Classes/CfgMaster/FightKillNumCfgMaster.h"
#include "Classes/CfgMaster/FloorBuffCfgMaster.h"
#include "Classes/CfgMaster/GenStrengthenCfgMaster.h"
#include "Classes/CfgMaster/GenTypeCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/GuildActCfgMaster.h"
#include "Classes/CfgMaster/GuildActHpCfgMaster.h"
#include "Classes/CfgMaster/HeroCfgMaster.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/ItemDropTipCfgMaster.h"
#include "Classes/CfgMaster/MapCfgMaster.h"
#include "Classes/CfgMaster/MilestoneCfgMaster.h"
#include "Classes/CfgMaster/ModuleOpenCfgMaster.h"
#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/CfgMaster/MonsterLevCfgMaster.h"
#include "Classes/CfgMaster/MonsterShowCfgMaster.h"
#include "Classes/CfgMaster/NPCCfgMaster.h"
#include "Classes/CfgMaster/NameCfgMaster.h"
#include "Classes/CfgMaster/NihilityMapLibCfgMaster.h"
#include "Classes/CfgMaster/NihilityMonsterShowCfgMaster.h"
#include "Classes/CfgMaster/NihilityPackageCfgMaster.h"
#include "Classes/CfgMaster/NihilityScoreCfgMaster.h"
#include "Classes/CfgMaster/NothinglandSweepItemCfgMaster.h"
#include "Classes/CfgMaster/NotificationCfgMaster.h"
#include "Classes/CfgMaster/NounCfgMaster.h"
#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "Classes/CfgMaster/PackageCfgMaster.h"
#include "Classes/CfgMaster/PanelSoundCfgMaster.h"
#include "Classes/CfgMaster/PlayerEnforceCfgMaster.h"
#include "Classes/CfgMaster/PlayerGrowCfgMaster.h"
#include "Classes/CfgMaster/PlayerInitCfgMaster.h"
#include "Classes/CfgMaster/QiangHunCfgMaster.h"
#include "Classes/CfgMaster/SceneCfgMaster.h"
#include "Classes/CfgMaster/SceneEffCfgMaster.h"
#include "Classes/CfgMaster/SceneItemCfgMaster.h"
#include "Classes/CfgMaster/ScoreCfgMaster.h"
#include "Classes/CfgMaster/ServerNotifyCfgMaster.h"
#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "Classes/CfgMaster/SpringActCfgMaster.h"
#include "Classes/CfgMaster/StoreCfgMaster.h"
#include "Classes/CfgMaster/StoryCfgMaster.h"
#include "Classes/CfgMaster/TaskCfgMaster.h"
#include "Classes/CfgMaster/TextCfgMaster.h"
#include "Classes/CfgMaster/TrapCfgMaster.h"
#include "Classes/CfgMaster/VIPAwardCfgMaster.h"
#include "Classes/CfgMaster/VIPCfgMaster.h"
#include "Classes/CfgMaster/VIPLvCfgMaster.h"
#include "Classes/CfgMaster/WarAwardConditionCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/CfgMaster/WarmPromptCfgMaster.h"
#include "Classes/CfgMaster/WeaponArrayEffCfgMaster.h"
#include "Classes/CfgMaster/WeaponArrayOpenCfgMaster.h"
#include "Classes/CfgMaster/WeaponArrayRuleCfgMaster.h"
#include "Classes/CfgMaster/WeaponBuffCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/CfgMaster/WeaponExpItemCfgMaster.h"
#include "Classes/CfgMaster/WeaponLevelCfgMaster.h"
#include "Classes/CfgMaster/WeaponLotteryCfgMaster.h"
#include "Classes/CfgMaster/WeaponRefitAdditionCfgMaster.h"
#include "Classes/CfgMaster/WeaponRefitCfgMaster.h"
#include "Classes/CfgMaster/WeaponStarStepCfgMaster.h"
#include "Classes/CfgMaster/WeaponTypeCfgMaster.h"
#include "Classes/CfgMaster/WorldBossLvCfgMaster.h"
#include "Classes/CfgMaster/WorldBossShowLibCfgMaster.h"

namespace {

// What one load came to. It takes two values because a missing file is parsed as zero bytes and
// can still give 0: {0, true} is a table read from its file, {0, false} an empty table without a
// file, {-1, true} a file that did not parse. The fields are filled and unpacked by position, so
// load and loadTables both depend on their order.
struct Outcome {
  // Init's result unchanged: 0 when the table is loaded, anything else ends the list.
  int result;
  // Tells a missing file from one that is there but has no rows; the result alone cannot.
  bool isThere;
};

// One line of a list. The masters are all different classes, so a plain function pointer stands
// for the master, which also lets the lists be constants that need no setup at run time.
struct Table {
  // The file's name without folder and ending. It need not resemble the master's:
  // "ServerNotifyCfg" goes with SvrNotifyMaster and "CVZMonsterCfg" with CCVZMonsterCfgMaster. A
  // misspelt name still compiles and then counts as a missing file.
  const char* name;
  // Points to an instance of the template below. They all have this one signature, so the compiler
  // cannot notice an entry whose name and master do not belong together; that master would parse
  // another table's bytes.
  Outcome (*load)(const char* path);
};

// Instantiated for each master that a list names. A new table therefore needs its master's header
// above and an entry in one of the lists, and nothing else here.
template <class Master>
Outcome load(const char* path) {
  // Init has to run before isThere is asked, because it sets the flag that isThere returns. The
  // other way round, the flag would tell of the load before this one.
  const int result = the<Master>().Init(path);
  return {result, the<Master>().isThere()};
}

// LoadAllCfg loads these again after LoadInitCfg has done so. A reload that succeeds frees the
// rows of the earlier one, so a row pointer taken from one of these masters must not be kept
// across LoadAllCfg.
constexpr Table kStartTables[] = {
    {"NounCfg", load<CNounCfgMaster>},
    {"TextCfg", load<CTextCfgMaster>},
    {"PanelSoundCfg", load<CPanelSoundCfgMaster>},
    {"SceneCfg", load<SceneCfgMaster>},
    {"ErrorCode", load<ErrorCodeCfgMaster>},
};

// Loaded from top to bottom, ahead of the start tables. While a table's ValidateCfg or SetCfg
// runs, the tables above it already have their new rows and those below still have what they had,
// which is nothing on a first run. Moving an entry changes what its master can read from other
// tables at that moment.
constexpr Table kTablesBefore[] = {
    {"SkillCfg", load<CSkillCfgMaster>},
    {"EffectSoundCfg", load<CEffectSoundCfgMaster>},
    {"BattleSysCfg", load<CBattleSysCfgMaster>},
    {"BattleDefRatioCfg", load<CBattleDefRatioCfgMaster>},
    {"SceneItemCfg", load<CSceneItemCfgMaster>},
    {"BagenlargeCfg", load<CBagenlargeCfgMaster>},
    {"EquipmentCfg", load<CEquipmentCfgMaster>},
    {"ItemCfg", load<CItemCfgMaster>},
    {"MapCfg", load<CMapCfgMaster>},
    {"BuffCfg", load<CBuffCfgMaster>},
    {"BulletCfg", load<CBulletCfgMaster>},
    {"MonsterCfg", load<CMonsterCfgMaster>},
    {"WarMapCfg", load<CWarMapCfgMaster>},
    {"BuildItemCfg", load<CBuildItemCfgMaster>},
    {"ScoreCfg", load<CScoreCfgMaster>},
    {"CardCfg", load<CCardCfgMaster>},
    {"WeaponCfg", load<CWeaponCfgMaster>},
    {"WeaponExpItemCfg", load<CWeaponExpItemCfgMaster>},
    {"WeaponLevelCfg", load<CWeaponLevelCfgMaster>},
    {"WeaponStarStepCfg", load<CWeaponStarStepCfgMaster>},
    {"OSDCfg", load<OSDCfgMaster>},
};

// Reached only when both lists before it gave 0, so the checks and indexes of these masters can
// count on the tables of those lists having been loaded in this run. A failure here does not undo
// them: they keep their new rows.
constexpr Table kTablesAfter[] = {
    {"GlobalCfg", load<CGlobalCfg>},
    {"HeroCfg", load<CHeroCfgMaster>},
    {"WeaponRefitAdditionCfg", load<CWeaponRefitAdditionCfgMaster>},
    {"EndlessCfg", load<CEndlessCfgMaster>},
    {"WeaponRefitCfg", load<CWeaponRefitCfgMaster>},
    {"WeaponLotteryCfg", load<CWeaponLotteryCfgMaster>},
    {"EvolutionSkillCfg", load<EvolutionSkillCfgMaster>},
    {"EvolutionSkillExpCfg", load<EvolutionSkillExpCfgMaster>},
    {"EvolutionSkillGrowCfg", load<EvolutionSkillGrowCfgMaster>},
    {"TaskCfg", load<TaskCfgMaster>},
    {"NPCCfg", load<NPCCfgMaster>},
    {"MonsterShowCfg", load<CMonsterShowCfgMaster>},
    {"MonsterLevCfg", load<CMonsterLevCfgMaster>},
    {"DailyTaskCfg", load<DailyTaskCfgMaster>},
    {"ExpCfg", load<ExpCfgMaster>},
    {"SceneEffCfg", load<CSceneEffCfgMaster>},
    {"AttrStrengthenCfg", load<AttrStrengthenCfgMaster>},
    {"GuildActCfg", load<CGuildActCfgMaster>},
    {"GuildActHpCfg", load<CGuildActHpCfgMaster>},
    {"CVZMonsterWaveCfg", load<CVZMonsterWaveCfgMaster>},
    {"CVZMonsterCfg", load<CCVZMonsterCfgMaster>},
    {"WeaponTypeCfg", load<CWeaponTypeCfgMaster>},
    {"NameCfg", load<CNameCfgMaster>},
    {"ServerNotifyCfg", load<SvrNotifyMaster>},
    {"BubbleLibCfg", load<CBubbleLibCfgMaster>},
    {"VIPAwardCfg", load<VIPAwardCfgMaster>},
    {"VIPCfg", load<VIPCfgMaster>},
    {"VIPLvCfg", load<VIPLvCfgMaster>},
    {"PackageCfg", load<CPackageCfgMaster>},
    {"ArenaBuyNumCfg", load<CArenaBuyNumCfgMaster>},
    {"ArenaDailyAwardCfg", load<CArenaDailyAwardCfgMaster>},
    {"ArenaFightAwardCfg", load<CArenaFightAwardCfgMaster>},
    {"ArenaLvCfg", load<CArenaLvCfgMaster>},
    {"ArenaMatchCostCfg", load<CArenaMatchCostCfgMaster>},
    {"ArenaRuleCfg", load<CArenaRuleCfgMaster>},
    {"PlayerInitCfg", load<CPlayerInitCfgMaster>},
    {"StoreCfg", load<StoreCfgMaster>},
    {"ModuleOpenCfg", load<ModuleOpenCfgMaster>},
    {"QiangHunCfg", load<CQiangHunCfgMaster>},
    {"DailyTaskAwardCfg", load<DailyTaskAwardCfgMaster>},
    {"MilestoneCfg", load<MilestoneCfgMaster>},
    {"FloorBuffCfg", load<CFloorBuffCfgMaster>},
    {"WeaponBuffCfg", load<CWeaponBuffCfgMaster>},
    {"TrapCfg", load<CTrapCfgMaster>},
    {"StoryCfg", load<StoryCfgMaster>},
    {"FightGuideCfg", load<CFightGuideCfgMaster>},
    {"EquipExpItemCfg", load<CEquipExpItemCfgMaster>},
    {"NihilityMapLibCfg", load<CNihilityMapLibCfgMaster>},
    {"NihilityMonsterShowCfg", load<CNihilityMonsterShowCfgMaster>},
    {"EquipLevelCfg", load<CEquipLevelCfgMaster>},
    {"EquipRefitAdditionCfg", load<CEquipRefitAdditionCfgMaster>},
    {"EquipRefitCfg", load<CEquipRefitCfgMaster>},
    {"EquipStarStepCfg", load<CEquipStarStepCfgMaster>},
    {"ConstantCfg", load<CConstantCfgMaster>},
    {"NihilityPackageCfg", load<CNihilityPackageCfgMaster>},
    {"ArenaMapLibCfg", load<CArenaMapLibCfgMaster>},
    {"EliteWarMapCfg", load<EliteWarMapCfgMaster>},
    {"EliteAwardLibCfg", load<EliteAwardLibCfgMaster>},
    {"FightGuideMapCfg", load<CFightGuideMapCfgMaster>},
    {"NothinglandSweepItemCfg", load<CNothinglandSweepItemCfgMaster>},
    {"DebrisCfg", load<CDebrisCfgMaster>},
    {"ItemDropTipCfg", load<ItemDropTipCfgMaster>},
    {"ArenaBossLevCfg", load<CArenaBossLevCfgMaster>},
    {"DailyRegAwardCfg", load<CDailyRegAwardCfgMaster>},
    {"NotificationCfg", load<NotificationCfgMaster>},
    {"NihilityScoreCfg", load<CNihilityScoreCfgMaster>},
    {"AIParamCfg", load<CAIParamCfgMaster>},
    {"DailyActCfg", load<CDailyActCfgMaster>},
    {"GenStrengthenCfg", load<CGenStrengthenCfgMaster>},
    {"ArenaRandHeroCfg", load<CArenaRandHeroCfgMaster>},
    {"FightKillNumCfg", load<CFightKillNumCfgMaster>},
    {"DotaItemCfg", load<DotaItemCfgMaster>},
    {"DotaLvCfg", load<DotaLvCfgMaster>},
    {"ArenaKillNumCfg", load<CArenaKillNumCfgMaster>},
    {"ActCfg", load<CActCfgMaster>},
    {"WorldBossLvCfg", load<CWorldBossLvCfgMaster>},
    {"WorldBossShowLibCfg", load<CWorldBossShowLibCfgMaster>},
    {"BossChallengeInstanceCfg", load<CBossChallengeInstanceCfgMaster>},
    {"SpringActCfg", load<SpringActCfgMaster>},
    {"DailyInstanceCfg", load<DailyInstanceCfgMaster>},
    {"WeaponArrayOpenCfg", load<CWeaponArrayOpenCfgMaster>},
    {"WeaponArrayEffCfg", load<CWeaponArrayEffCfgMaster>},
    {"WeaponArrayRuleCfg", load<CWeaponArrayRuleCfgMaster>},
    {"EntryCfg", load<EntryCfgMaster>},
    {"EntryGroupCfg", load<EntryGroupCfgMaster>},
    {"PlayerGrowCfg", load<PlayerGrowCfgMaster>},
    {"WarmPromptCfg", load<WarmPromptCfgMaster>},
    {"CostCfg", load<CCostCfgMaster>},
    {"BuyInstanceCfg", load<CBuyInstanceCfgMaster>},
    {"PlayerEnforceCfg", load<CPlayerEnforceCfgMaster>},
    {"GenTypeCfg", load<CGenTypeCfgMaster>},
    {"WarAwardConditionCfg", load<CWarAwardConditionCfgMaster>},
};

// Loads the entries in order and returns the first nonzero result, or 0. There is no way back for
// a list as a whole: if its third table fails, the first two keep their new rows, the third gets
// its old ones back from Init, and the rest are not touched. badFile belongs to the caller and is
// not emptied here, so a name from an earlier call stays in it.
int loadTables(std::span<const Table> tables, std::string& badFile) {
  for (const Table& table : tables) {
    // "SkillCfg" becomes "xlscfg/SkillCfg.cfg". The same text is what badFile reports, so callers
    // see the path with its folder and ending.
    const std::string path = std::string("xlscfg/") + table.name + ".cfg";
    // Calls the function pointer of the entry, not the template of the same name.
    const auto [result, isThere] = table.load(path.c_str());
    // Stands before the return so that a table that fails is named as well. Only an empty badFile
    // is written, so the first trouble wins: if NounCfg is missing and loads as empty, and TextCfg
    // then does not parse, badFile stays "xlscfg/NounCfg.cfg" although the -1 comes from TextCfg.
    if (badFile.empty() && (result != 0 || !isThere)) badFile = path;
    // Only the result stops the loop. A table that is merely missing has been noted above, and
    // loading goes on with the next.
    if (result != 0) return result;
  }
  // Means that no table failed, not that each file was there; for that the caller has to look at
  // badFile as well.
  return 0;
}

}  // namespace

// Also runs as the middle step of LoadAllCfg. Both write to the same m_badFile, so a file noted by
// the first call is still the one named after the second.
int CCfgLoader::LoadInitCfg() { return loadTables(kStartTables, m_badFile); }

// Three lists, each started only if the one before gave 0. If BuffCfg fails with -1, for example,
// the rest of its list, the start tables and the last list are not loaded, and the caller gets the
// -1.
int CCfgLoader::LoadAllCfg() {
  // The condition holds for any nonzero result, negative or positive, and passes it on as it is.
  if (const int result = loadTables(kTablesBefore, m_badFile)) return result;
  // Again, because an update may have replaced them.
  if (const int result = LoadInitCfg()) return result;
  // The last list's result is the result of the whole run, since the other two gave 0 by now.
  return loadTables(kTablesAfter, m_badFile);
}
