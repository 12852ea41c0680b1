#pragma once
// The rows of the monsters that the tower, the arena and the boss war share: a look from
// NihilityMonsterShowCfg with the strength of a level. Nothing, and a line in the log, when a table
// lacks the look or the level.
//
//   return CNihilityUtils::genMonsterCfg(placement.Id, m_level);  // in a mode's monsterRow()

#include <cstdint>
#include <optional>

#include "Classes/CfgDescCpp/MonsterCfg.pb.h"

namespace CNihilityUtils {

// By MonsterLevCfg.
std::optional<com::cfg::vo::MonsterCfg> genMonsterCfg(uint32_t showID, uint32_t level);
// By WorldBossLvCfg, which also sets its pace.
std::optional<com::cfg::vo::MonsterCfg> genBossCfg(uint32_t showID, uint32_t level);

}  // namespace CNihilityUtils
