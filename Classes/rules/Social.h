#pragma once
// The limits of friendships and guilds, which the panels show and the server keeps.

#include <cstdint>

namespace rules {

// How many gifts of stamina a player may collect from his friends.
constexpr uint32_t kGiftsADay = 10;

constexpr uint32_t kGuildSize = 30;
// How many applications one player may have open at a time.
constexpr uint32_t kMostGuildApplications = 5;

}  // namespace rules
