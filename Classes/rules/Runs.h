#pragma once
// What client and server must calculate alike for a run of the endless mode or of the tower.

#include <cstdint>

namespace rules {

// What a gen does to a run, and what its Param1 is.
enum GenType : uint32_t {
  GEN_UNDRAWN = 0,  // the random gen before it is bought
  GEN_ATTACK = 1,   // per 10000, like the next three
  GEN_DEFENCE = 2,  // and hit points
  GEN_SCORE = 3,
  GEN_COINS = 4,
  GEN_WEAPON = 5,  // a row of WeaponCfg; Param2 is its level
  GEN_RUSH = 6,    // the floor on which the tower begins
};

// Its place in the list of gens.
inline constexpr int kRandomGen = 0;

// Scores and coins stop at the largest number that the screens can count to.
uint32_t capped(double value);
// The value, raised by so much per 10000 and rounded down.
uint32_t raised(uint64_t value, uint32_t rate);

// For the waves before that one.
uint32_t coinsAtWave(uint32_t wave, uint32_t coinAdd);

// The last that has a row.
uint32_t topFloor();
// How many packages the tower gives until the end of the range of floors that holds this one.
uint32_t packagesUpTo(uint32_t floor);

}  // namespace rules
