#pragma once
// How much, how many and how long: what the screens show and the server keeps to.

#include <cstddef>
#include <cstdint>

namespace rules {

constexpr size_t kRolesOfAccount = 3;
constexpr int kZoneShift = 21;  // a role's id tells its zone in the bits above
constexpr uint32_t kFullStamina = 100;
constexpr int kMonthCardDays = 30;
constexpr int kMostMails = 100;  // in a mailbox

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
constexpr int kWeaponArrayPlaces = 4;                    // beside the weapon in hand
constexpr int kWeaponBarCells = kWeaponArrayPlaces + 2;  // with the one in hand and a lent one
constexpr int kSoulCards = 9;
constexpr int kShopGoods = 8;  // of each shop for goods
constexpr int kRankedDefenders = 3;

// What is sold for money, and not only from the list of products.
constexpr uint32_t kMonthCardProduct = 1;
constexpr uint32_t kSweepCardProduct = 11;

}  // namespace rules
