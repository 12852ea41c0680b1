#pragma once
// How long lists and texts may grow, so that each fits the 16,384 bytes of one message.

#include <cstddef>

namespace server {

constexpr int kBagCells = 120;
constexpr int kMostWeapons = 200;  // whatever the table grants
constexpr int kMostMails = 100;
constexpr int kMostRankingRows = 100;
constexpr int kMostGuildsListed = 50;
constexpr int kMostWaitingRequests = 50;
constexpr int kMostPlayersSeen = 50;

// In bytes.
constexpr size_t kLongestName = 22;
constexpr size_t kLongestMailTitle = 60;
constexpr size_t kLongestGuildNotice = 120;
constexpr size_t kLongestChatLine = 200;
constexpr size_t kLongestSettings = 1000;

}  // namespace server
