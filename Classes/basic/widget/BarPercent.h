#pragma once
// How full a bar is.

#include <algorithm>
#include <cstdint>

// 0 to 100, rounded down; 0 for a bar that holds nothing.
inline int barPercent(uint64_t value, uint64_t max) {
  if (max == 0) return 0;
  return static_cast<int>(static_cast<double>(std::min(value, max)) * 100 /
                          static_cast<double>(max));
}
