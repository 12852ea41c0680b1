#pragma once
// The limits of friendships and guilds, which the panels show and the server keeps.

#include <cstdint>

namespace rules {

// Of stamina from friends, that a player may collect.
constexpr uint32_t kGiftsADay = 10;

constexpr uint32_t kGuildSize = 30;
// That one player may have waiting.
constexpr uint32_t kMostGuildApplications = 5;

}  // namespace rules
