#pragma once
// What VIP levels bring.

#include <cstdint>

namespace rules {

// The value of a privilege (VIP_MODULE_ID) at a VIP level; 0 where VIPCfg has none.
uint32_t vipPrivilege(uint32_t module, uint32_t level);

}  // namespace rules
