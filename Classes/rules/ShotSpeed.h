#pragma once
// The scale of the weapons' shot speeds.

#include <cstdint>

namespace rules {

constexpr uint32_t kOneShotASecond = 1270;

}  // namespace rules
