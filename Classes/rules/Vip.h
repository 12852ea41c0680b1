#pragma once
// What VIP levels bring.

#include <cstdint>

namespace rules {

// May have the world boss fought by a stand-in.
constexpr uint32_t kVipForStandIn = 1;

// The value of a privilege (VIP_MODULE_ID) at a VIP level; 0 where VIPCfg has none.
uint32_t vipPrivilege(uint32_t module, uint32_t level);
// The first level above that one where it is worth more; 0 when none is.
uint32_t vipLevelWithMore(uint32_t module, uint32_t level);

}  // namespace rules
