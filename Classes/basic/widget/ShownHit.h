#pragma once
// The hit value as players read it: on every screen it is 2.3 times what fights reckon with.

#include <algorithm>
#include <cmath>
#include <cstdint>

inline uint32_t shownHit(uint32_t hit) {
  return static_cast<uint32_t>(
      std::floor(static_cast<float>(std::min(hit, 1'000'000'000u)) * 2.3f + 0.5f));
}
