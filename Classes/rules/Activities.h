#pragma once
// What client and server both know of the activities.

#include <cstdint>

namespace rules {

// The festival's days, the rows of SpringActCfg: its gift, and then an envelope for each day.
constexpr uint32_t kFestivalGiftDay = 0;
constexpr uint32_t kEnvelopeDays = 12;

constexpr uint32_t kStaminaGift = 60;
constexpr uint32_t kMostStoredManual = 500;

}  // namespace rules
