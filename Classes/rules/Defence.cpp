#include "Classes/rules/Defence.h"

#include <limits>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CVZMonsterCfgMaster.h"
#include "Classes/CfgMaster/CVZMonsterWaveCfgMaster.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/MonsterShowCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"

namespace rules {

uint32_t defenceWaves() {
  return static_cast<uint32_t>(the<CVZMonsterWaveCfgMaster>().rows().size());
}

std::optional<DefenceMonster> defenceMonster(uint32_t level, uint32_t wave) {
  if (wave >= uint32_t{std::numeric_limits<int>::max()}) return std::nullopt;
  // The lookup adds another 1: the first wave is the row with Wave 2.
  const auto* const waveRow =
      the<CVZMonsterWaveCfgMaster>().GetCfgByWave(static_cast<int>(wave) + 1);
  const auto* const levelRow = the<CCVZMonsterCfgMaster>().GetCfg(level);
  if (!waveRow || !levelRow) return std::nullopt;
  const auto* const look =
      the<CMonsterShowCfgMaster>().GetMonsterShowCfgByShowID(waveRow->monsteravatar());
  if (!look) return std::nullopt;

  const bool isBoss = look->monstertype() > ROLE_ELITE;
  const auto* const strength = elementAt(levelRow->monsteratt(), isBoss ? 1 : 0);
  if (!strength) return std::nullopt;
  return DefenceMonster{*waveRow, *look, *levelRow, *strength, isBoss};
}

}  // namespace rules
