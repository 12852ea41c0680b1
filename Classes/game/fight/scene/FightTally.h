#pragma once
// What a fight has counted so far. The scene's parts count; the modes judge and report by it.

#include <cstdint>

struct FightTally {
  uint32_t kills = 0;
  uint32_t evolutionUses = 0;
  uint32_t medicineUses = 0;
  uint32_t bulletRefills = 0;
  uint32_t relives = 0;
};
