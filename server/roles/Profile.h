#pragma once
// A role as the client sees it, worked out from its record and the tables.

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "server/Role.pb.h"

namespace server {

vmsg::CSPlayerInfo playerInfo(const Role& role);

// The hero's values in fights: all that adds to them, and the fight power.
vmsg::CSPlayerDetailInfo detailInfo(const Role& role);

// What the role's VIP level grants of a privilege.
uint32_t privilege(const Role& role, vmsg::VIP_MODULE_ID module);
// What is left of it when it has been used so often.
uint32_t privilegeLeft(const Role& role, vmsg::VIP_MODULE_ID module, uint32_t used);

}  // namespace server
