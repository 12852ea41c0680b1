#pragma once
// What the player's weapon array adds to his values, in ten-thousandths. UserObj hears of it; it
// stands beside the tables because the attack of every weapon counts it.

#include <cstdint>

struct WeaponArrayBonus {
  uint32_t health = 0;
  uint32_t attack = 0;
  uint32_t defence = 0;
};
