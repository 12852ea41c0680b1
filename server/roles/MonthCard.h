#pragma once
// The month card brings this much gold every day.

#include <cstdint>

namespace server {

constexpr uint32_t kMonthCardGold = 100;

}  // namespace server
