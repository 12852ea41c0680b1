/*
 * Adds the growth of the levels to the row's base value, then scales the sum by the colour's
 * ratio.
 */
#include "Classes/rules/EquipmentValue.h"

#include <algorithm>

#include "Classes/CfgMaster/EquipRefitAdditionCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"

namespace rules {

uint32_t equipmentValue(uint32_t id, uint32_t level, uint32_t quality) {
  constexpr uint64_t kWhole = 10000;
  const auto* const row = the<CEquipmentCfgMaster>().GetEquipCfgByID(id);
  const auto* const colour = the<CEquipRefitAdditionCfgMaster>().GetCfg(quality);
  if (!row || !colour) return 0;
  // Level 0 counts as 1. With a base of 100 and 10 a level, level 5 gives 140, and a multi of
  // 12000 makes it 168.
  const uint64_t plain = row->attr().attrval() + row->attradd() * (std::max(level, 1u) - 1);
  return static_cast<uint32_t>(plain * colour->multi() / kWhole);
}

}  // namespace rules
