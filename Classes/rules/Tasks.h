#pragma once
// What client and server reckon alike about tasks.

#include "Classes/CfgDescCpp/DailyTaskCfg.pb.h"

namespace rules {

// How much a daily task asks for.
inline uint32_t goalOf(const com::cfg::vo::DailyTarget& target) {
  constexpr uint32_t kTargetWithSubject = 14;  // its R1 says what is counted
  return target.targettype() == kTargetWithSubject ? target.r2() : target.r1();
}

}  // namespace rules
