#pragma once
// What a role has done today, for the daily tasks and for daily limits, and how far it has ever
// come, for the milestones.
//   count(call.role(), vmsg::DAILY_TARGET_LOTTERY, draws);
//   reach(call.role(), vmsg::MILESTONE_TARGET_FRIENDS, friends);

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "server/Role.pb.h"

namespace server {

void count(Role& role, vmsg::DAILY_TARGET_TYPE type, uint32_t times = 1);

uint32_t countedToday(const Role& role, uint32_t type);

// The highest value stays.
void reach(Role& role, vmsg::MILESTONE_TARGET_TYPE type, uint32_t value);

uint32_t reached(const Role& role, uint32_t type);

// Those of one fight, as far as they can be believed.
void countKills(Role& role, uint64_t kills);

// A task of any kind as the client is told it.
vmsg::CSTask taskRecord(uint32_t id, vmsg::TASK_STAT state, uint32_t progress = 0);

}  // namespace server
