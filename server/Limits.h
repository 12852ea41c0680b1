#pragma once
// How long lists and texts may grow, so that each fits the 16,384 bytes of one message, and how
// large numbers may. Those that the screens know, too, are in Classes/rules/Limits.h.

#include <algorithm>
#include <cstddef>
#include <cstdint>

namespace server {

constexpr int kBagCells = 120;
constexpr int kMostWeapons = 200;  // whatever the table grants
constexpr int kMostRankingRows = 100;
constexpr int kMostGuildsListed = 50;
constexpr int kMostWaitingRequests = 50;
constexpr int kMostPlayersSeen = 50;  // of a city; no more join the defence

// In bytes.
constexpr size_t kLongestMailTitle = 60;
constexpr size_t kLongestSettings = 1000;

// No map is as large. The clients of others draw what a player says about his place.
constexpr int32_t kFarthestPlace = 100'000;
template <class Point>
bool isOnAMap(const Point& place) {
  return std::max({place.xpos(), place.ypos()}) <= kFarthestPlace &&
         std::min({place.xpos(), place.ypos()}) >= -kFarthestPlace;
}

// The client reckons with signed numbers of 32 bits. What goes beyond is lost.
constexpr uint32_t bounded(uint64_t count) {
  return static_cast<uint32_t>(std::min<uint64_t>(count, INT32_MAX));
}

}  // namespace server
