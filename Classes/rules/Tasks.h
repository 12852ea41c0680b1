#pragma once
// What client and server must agree on about tasks.

#include "Classes/CfgDescCpp/DailyTaskCfg.pb.h"

namespace rules {

// A daily task of this type asks for fights in one stage, its R1.
constexpr uint32_t kTargetWithSubject = 14;

// How much a daily task asks for.
inline uint32_t goalOf(const com::cfg::vo::DailyTarget& target) {
  return target.targettype() == kTargetWithSubject ? target.r2() : target.r1();
}

}  // namespace rules
