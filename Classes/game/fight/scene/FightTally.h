#pragma once
// What a fight has counted so far. The scene's parts count; the modes judge and report by it.

#include <algorithm>
#include <cstdint>

struct FightTally {
  // A kill that comes too long after the last one ends the row; the next begins a new one.
  void countKill(float fightTime) {
    constexpr uint32_t kLongestBreak = 3;  // in whole seconds
    ++kills;
    const auto second = static_cast<uint32_t>(fightTime);
    const bool isTooLate = combo > 0 && second - lastKillSecond > kLongestBreak;
    combo = isTooLate ? 0 : combo + 1;
    maxCombo = std::max(maxCombo, combo);
    if (!isTooLate) lastKillSecond = second;
  }

  uint32_t kills = 0;
  uint32_t combo = 0;  // kills in a row
  uint32_t maxCombo = 0;
  uint32_t lastKillSecond = 0;
  uint32_t evolutionUses = 0;
  uint32_t medicineUses = 0;
  uint32_t bulletRefills = 0;
  uint32_t relives = 0;
};
