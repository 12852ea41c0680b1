/*
 * Two tests that FloorBuffs and Traps share before they act on a fighter: whether he is a target
 * at all, and whether immunity keeps a harmful buff off him.
 */
#include "Classes/game/fight/ground/Prey.h"

#include "Classes/CfgMaster/BuffCfgMaster.h"
#include "Classes/game/fight/Battlefield.h"
#include "Classes/game/fight/ground/CBaseSceneItem.h"
#include "Classes/game/fight/rules/Targets.h"
#include "Classes/game/role/CQStageEntity.h"

bool isPrey(const CBaseSceneItem& thing, uint32_t targetType, const CQStageEntity& fighter,
            Battlefield& field) {
  return !fighter.checkIsDied() &&
         CInstanceUtils::IsTargetType(targetType, thing.getOwnerParty(), fighter.getRoleParty(),
                                      &fighter == &field.hero());
}

bool isSpared(const CQStageEntity& fighter, uint32_t buff) {
  if (!fighter.IsImmune()) return false;
  const auto* row = the<CBuffCfgMaster>().GetBuffCfgByID(buff);
  // A buff without a row does not count as harmful, so even an immune fighter is not spared it.
  return row && row->addordec() == BUFF_HARMFUL;
}
