#include "Classes/rules/Vip.h"

#include "Classes/CfgMaster/VIPCfgMaster.h"

namespace rules {

uint32_t vipPrivilege(uint32_t module, uint32_t level) {
  const auto* const row = the<VIPCfgMaster>().getVIPCfg(module);
  if (!row || level >= static_cast<uint32_t>(row->vipparam_size())) return 0;
  return row->vipparam(static_cast<int>(level));
}

}  // namespace rules
