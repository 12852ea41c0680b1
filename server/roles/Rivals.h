#pragma once
// The rivals: ordinary roles that nobody plays, so that a player who is alone finds friends,
// guilds, rankings and opponents. They never grow, and act only inside a player's request.

#include "server/Store.h"
#include "server/Zone.h"

namespace server {

constexpr uint32_t kRivals = 30;

// From 0, the weakest, with level 2; each next one has two levels more.
constexpr uint32_t rivalUin(uint32_t number) { return kFirstRivalUin + number; }
constexpr bool isRival(uint64_t uin) { return uin >= rivalUin(0) && uin < rivalUin(kRivals); }

// Those that the store lacks. The others change their gear for what the tables give them today.
void addRivals(Store& store);

}  // namespace server
