#pragma once
// The leaderboards, of players and rivals alike.
//   for (const vmsg::CSRankInfo& row : ranking(call.store(), vmsg::RANK_ARENA)) ...

#include <vector>

#include "Classes/ProtoDescCpp/CSRankMsg.pb.h"
#include "server/Store.h"

namespace server {

// Everybody whose value is above 0, the best first; of equals the lower id. Refuses a RANK_TYPE
// that has no board.
std::vector<vmsg::CSRankInfo> ranking(Store& store, uint32_t type);

}  // namespace server
