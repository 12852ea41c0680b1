/*
 * Takes down a caster's present skill and values as one SkillCast, or gives nothing when he casts
 * no skill or its id has no row.
 */
#include "Classes/game/fight/flight/SkillCast.h"

#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "Classes/game/fight/rules/Combatants.h"
#include "Classes/game/role/CQStageEntity.h"
#include "engine/base/Log.h"

std::optional<SkillCast> SkillCast::of(CQStageEntity& caster) {
  const CQSkillCell* cell = caster.GetCurSkillCell();
  if (!cell) return std::nullopt;
  // The table's row, because the cell's copy changes with the weapon.
  const Row* skill = the<CSkillCfgMaster>().GetSkillCfgByID(cell->SkillID);
  if (!skill) {
    eng::log("unknown skill id %u", cell->SkillID);
    return std::nullopt;
  }
  // The values follow the order of the struct's fields, so a field added there needs its place
  // here.
  return SkillCast{skill,
                   &caster,
                   caster.getRoleParty(),
                   caster.facing(),
                   CInstanceUtils::BuildEntityFightInfoBrief(caster),
                   caster.getRoleType()};
}
