#pragma once
// The five kinds of lottery draw (CS_LOTTERY_TYPE): how many prizes each brings, and its price
// when it is not free.

#include <cstdint>
#include <optional>

namespace rules {

constexpr uint32_t kDrawsOfBatch = 10;

struct LotteryOffer {
  uint32_t draws;
  uint32_t currency;  // THING_COIN or THING_GOLD
  uint64_t price;
};

// Nothing for an unknown kind.
std::optional<LotteryOffer> lotteryOffer(uint32_t type);

}  // namespace rules
