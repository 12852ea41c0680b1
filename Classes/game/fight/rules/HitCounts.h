#pragma once
// Keeps one cast of a skill from hitting the same fighter more often than its row allows.

#include <cstdint>
#include <unordered_map>

class HitCounts {
public:
  // Counts a hit on the fighter with this id, unless he has had his share. The first is always
  // allowed.
  bool take(uint64_t fighter, uint32_t allowed) {
    uint32_t& taken = m_taken[fighter];
    if (taken > 0 && taken >= allowed) return false;
    ++taken;
    return true;
  }
  void clear() { m_taken.clear(); }

private:
  std::unordered_map<uint64_t, uint32_t> m_taken;
};
