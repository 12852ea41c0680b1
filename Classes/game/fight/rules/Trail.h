#pragma once
// What the ways in which bullets fly have in common.

#include "Classes/ProtoDescCpp/Macros.pb.h"

inline bool isBeam(TRAJECTORY_TYPE trail) {
  return trail == TRAJECTORY_BEAM || trail == TRAJECTORY_SHORT_BEAM;
}
inline bool seeksTarget(TRAJECTORY_TYPE trail) {
  return trail == TRAJECTORY_BENDING || trail == TRAJECTORY_HOMING;
}
