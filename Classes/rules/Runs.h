#pragma once
// What client and server must calculate alike for a run of the endless mode or of the tower.

#include <cstdint>

namespace rules {

// Its place in the list of gens.
inline constexpr int kRandomGen = 0;

// Scores and coins stop at the largest number that the screens can count to.
uint32_t capped(double value);
// The value, raised by so much per 10000 and rounded down.
uint32_t raised(uint64_t value, uint32_t rate);

// For the waves before that one.
uint32_t coinsAtWave(uint32_t wave, uint32_t coinAdd);

// Each floor of the tower is fought in so many stages.
constexpr uint32_t kStagesOfFloor = 3;
// The last that has a row.
uint32_t topFloor();
// How many packages the tower gives until the end of the range of floors that holds this one.
uint32_t packagesUpTo(uint32_t floor);

}  // namespace rules
