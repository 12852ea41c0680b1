/*
 * Joins a monster from the wave, look and level tables: the look hangs on the wave row and the
 * strength on the level row, so a gap in one chain leaves the other intact.
 */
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

DefenceMonster defenceMonster(uint32_t level, uint32_t wave) {
  DefenceMonster monster;
  // The lookup adds another 1: the first wave is the row with Wave 2.
  if (wave < uint32_t{std::numeric_limits<int>::max()})
    monster.wave = the<CVZMonsterWaveCfgMaster>().GetCfgByWave(static_cast<int>(wave) + 1);
  if (monster.wave)
    monster.look =
        the<CMonsterShowCfgMaster>().GetMonsterShowCfgByShowID(monster.wave->monsteravatar());
  // Without a look the monster counts as no boss. The flag also picks the entry of the level row
  // below: position 0 for ordinary monsters, 1 for a boss.
  monster.isBoss = monster.look && monster.look->monstertype() > ROLE_ELITE;
  monster.level = the<CCVZMonsterCfgMaster>().GetCfg(level);
  if (monster.level)
    monster.strength = elementAt(monster.level->monsteratt(), monster.isBoss ? 1 : 0);
  return monster;
}

}  // namespace rules
