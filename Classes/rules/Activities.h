#pragma once
// What client and server both know of the activities. Their types are the rows of ActCfg.

#include <cstdint>

namespace rules {

enum ActType : uint32_t {
  ACT_TYPE_GIFT_CODE = 0,
  ACT_TYPE_LUCKY_CODE = 1,
  ACT_TYPE_FIRST_CHARGE = 2,
  ACT_TYPE_FESTIVAL_GIFT = 3,
  ACT_TYPE_RED_ENVELOPES = 4,
  ACT_TYPE_STORED_MANUAL = 5,
};

// The festival's days, the rows of SpringActCfg: its gift, and then an envelope for each day.
constexpr uint32_t kFestivalGiftDay = 0;
constexpr uint32_t kEnvelopeDays = 12;

constexpr uint32_t kMostStoredManual = 500;

}  // namespace rules
