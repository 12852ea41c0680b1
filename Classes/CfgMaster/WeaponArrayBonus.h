#pragma once
// What the player's weapon array adds to his values, in ten-thousandths. UserObj sets it when the
// server tells it. It lies in this folder because CWeaponCfgMaster adds it to a weapon's attack,
// unless the caller names another array's bonus.

#include <cstdint>

struct WeaponArrayBonus {
  uint32_t health = 0;
  uint32_t attack = 0;
  uint32_t defence = 0;
};
