#pragma once
// What the player's weapon array adds to every weapon, in ten-thousandths. The player's data writes
// it; it stands here so that the tables need not know the player.

#include <cstdint>

struct WeaponArrayBonus {
  uint32_t attack = 0;
};
