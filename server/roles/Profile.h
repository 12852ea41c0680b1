#pragma once
// A role as the client sees it, worked out from its record and the tables.

#include "server/Role.pb.h"

namespace server {

vmsg::CSPlayerInfo playerInfo(uint32_t uin, Role& role);

// The hero's values in fights, with the weapon in hand.
vmsg::CSPlayerDetailInfo detailInfo(const Role& role);

}  // namespace server
