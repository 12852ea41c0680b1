#pragma once
// How much, how many and how long: what the screens show and the server keeps to.

#include <cstddef>
#include <cstdint>

namespace rules {

constexpr uint32_t kFullStamina = 100;
constexpr int kMonthCardDays = 30;

// In bytes. The layouts' fields take no more, but for a new hero's name, whose panel says so.
constexpr size_t kLongestName = 22;
constexpr size_t kLongestGuildNotice = 120;
constexpr size_t kLongestChatLine = 200;

// How many gifts of stamina a player may collect from his friends.
constexpr uint32_t kGiftsADay = 10;
constexpr uint32_t kGuildSize = 30;
// How many applications one player may have open at a time.
constexpr uint32_t kMostGuildApplications = 5;

// Places that a panel has for what the server lays there.
constexpr int kWeaponArrayPlaces = 4;  // beside the weapon in hand
constexpr int kSoulCards = 9;
constexpr int kShopGoods = 8;  // of each shop for goods

}  // namespace rules
