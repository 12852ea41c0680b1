#pragma once
// What client and server must agree on about tasks.

#include "Classes/CfgDescCpp/DailyTaskCfg.pb.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

namespace rules {

// How much a daily task asks for.
inline uint32_t goalOf(const com::cfg::vo::DailyTarget& target) {
  return target.targettype() == vmsg::DAILY_TARGET_ONE_STAGE ? target.r2() : target.r1();
}

}  // namespace rules
