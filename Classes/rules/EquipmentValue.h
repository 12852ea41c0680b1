#pragma once
// What a piece of equipment adds to the one attribute that its row names.

#include <cstdint>

namespace rules {

// The id is a row of EquipmentCfg. 0 when there is no such row or colour.
uint32_t equipmentValue(uint32_t id, uint32_t level, uint32_t quality);

}  // namespace rules
