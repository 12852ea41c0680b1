/*
 * Looks privileges up in the table, where each module has a row of values indexed by VIP level.
 * Missing rows and levels beyond the row count as 0.
 */
#include "Classes/rules/Vip.h"

#include "Classes/CfgMaster/VIPCfgMaster.h"

namespace rules {

uint32_t vipPrivilege(uint32_t module, uint32_t level) {
  const auto* const row = the<VIPCfgMaster>().getVIPCfg(module);
  if (!row || level >= static_cast<uint32_t>(row->vipparam_size())) return 0;
  return row->vipparam(static_cast<int>(level));
}

uint32_t vipLevelWithMore(uint32_t module, uint32_t level) {
  const auto* const row = the<VIPCfgMaster>().getVIPCfg(module);
  const auto levels = row ? static_cast<uint32_t>(row->vipparam_size()) : 0;
  // Values 0, 2, 2, 5 at level 1 give 3, since an equal value does not count.
  for (uint32_t next = level + 1; next < levels; ++next) {
    if (vipPrivilege(module, next) > vipPrivilege(module, level)) return next;
  }
  return 0;
}

}  // namespace rules
