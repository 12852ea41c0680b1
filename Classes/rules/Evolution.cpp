/*
 * Answers what an evolution step asks for and what its skill becomes, straight from the tables and
 * without any state of its own.
 */
#include "Classes/rules/Evolution.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/EvolutionSkillCfgMaster.h"
#include "Classes/CfgMaster/EvolutionSkillExpCfgMaster.h"
#include "Classes/CfgMaster/EvolutionSkillGrowCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"

namespace rules {

const vo::EvolutionSkillCfg* evolutionStep(uint32_t step) {
  const auto& steps = the<EvolutionSkillCfgMaster>();
  // Compares against the row count before the lookup, which relies on IDs that run from 1 without
  // gaps.
  const bool isInTable = step >= 1 && step <= static_cast<uint32_t>(steps.rows().size());
  return isInTable ? steps.getEvolutionSkillCfgByID(step) : nullptr;
}

uint32_t powerStone() { return the<CGlobalCfg>().row().powerstoneid(); }

bool isReadyFor(const vo::EvolutionSkillCfg& step, uint32_t level, uint64_t coins,
                uint64_t stones) {
  // All three needs must be met, and having exactly the needed amount is enough.
  return level >= step.needlevel() && coins >= step.needcoin() && stones >= step.needpowerstone();
}

uint32_t evolvedSkill(uint32_t startSkill, uint32_t level) {
  const auto* const row =
      the<EvolutionSkillGrowCfgMaster>().getEvolutionSkillGrowCfgByID(startSkill);
  // The list starts with level 1 at position 0. The signed 64-bit type turns level 0 into -1,
  // outside the list, where an unsigned value would wrap around.
  return row ? elementOr(row->skillids(), int64_t{level} - 1) : 0;
}

uint32_t evolutionSkillExp(uint32_t level) {
  const auto* const row = the<EvolutionSkillExpCfgMaster>().getEvolutionSkillExpCfgByID(level);
  return row ? row->exp() : 0;
}

}  // namespace rules
