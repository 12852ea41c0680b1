#pragma once
// The numbered values of ConstantCfg.

#include <cstdint>

enum ConstantID : uint32_t {
  CONST_ENERGY_GAIN = 1,
  CONST_WEAPON_BAG_CAPACITY = 3,
  CONST_HIT_EFFECTS = 4,         // at most so many in one window
  CONST_HIT_EFFECTS_WINDOW = 5,  // of so many milliseconds
  CONST_MONSTERS_ON_STAGE = 6,
  CONST_BUFF_EFFECTS = 7,
  CONST_WALK_ON_TIME = 8,  // milliseconds
  CONST_OPPONENT_FACTOR_1 = 9,
  CONST_OPPONENT_FACTOR_2 = 10,
  CONST_MEDICINE_ITEM = 11,
  CONST_RELIVE_BUFF = 12,
  CONST_DASH_BUFF = 13,
  CONST_REFILL_BUFF = 14,
};

// 0 when the table has no such row.
uint32_t ConstHelper(uint32_t id);
