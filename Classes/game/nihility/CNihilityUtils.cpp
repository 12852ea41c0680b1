/*
 * Builds monster rows by joining two tables: the look is found by showID, the strength by level.
 * An ordinary monster leaves the strength to monsterRowOf(), while a boss gets it here.
 */
#include "Classes/game/nihility/CNihilityUtils.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WorldBossLvCfgMaster.h"
#include "Classes/game/fight/scene/MonsterRows.h"

namespace CNihilityUtils {

std::optional<vo::MonsterCfg> genMonsterCfg(uint32_t showID, uint32_t level) {
  const auto* const look =
      the<CNihilityMonsterShowCfgMaster>().GetNihilityMonsterShowCfgByID(showID);
  return look ? monsterRowOf(*look, level) : std::nullopt;
}

std::optional<vo::MonsterCfg> genBossCfg(uint32_t showID, uint32_t level) {
  const auto* const look =
      the<CNihilityMonsterShowCfgMaster>().GetNihilityMonsterShowCfgByID(showID);
  const auto* const strength = the<CWorldBossLvCfgMaster>().GetWorldBossCfgByLv(level);
  // Both rows are dereferenced below, so a boss without either its look or its strength is not
  // built at all.
  if (!look || !strength) return std::nullopt;

  vo::MonsterCfg boss = monsterLookOf(*look, level);
  setStrength(boss, *strength, strength->defatts());
  boss.set_minwalkspeed(strength->minwalkspeed());
  boss.set_maxwalkspeed(strength->maxwalkspeed());
  return boss;
}

}  // namespace CNihilityUtils
