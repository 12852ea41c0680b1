#pragma once
// What a role has done today, for the daily tasks and for daily limits.
//   count(call.role(), vmsg::DAILY_TARGET_LOTTERY, draws);

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "server/Role.pb.h"

namespace server {

void count(Role& role, vmsg::DAILY_TARGET_TYPE type, uint32_t times = 1);

uint32_t countedToday(const Role& role, uint32_t type);

}  // namespace server
