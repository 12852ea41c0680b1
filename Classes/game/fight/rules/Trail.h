#pragma once
// How a bullet flies: the BulletType of BulletCfg.

#include <cstdint>

enum class Trail : uint32_t {
  STRAIGHT = 1,    // scatters by its row's BurstCnt
  BEAM = 2,        // from the muzzle to the screen's edge; its damage is one per second
  BENDING = 3,     // flies ahead, and rises or sinks to its target
  CLOUD = 4,       // plays once, and hurts everybody in it at its key frames
  HOMING = 5,      // turns after its target
  SHORT_BEAM = 6,  // as long as it is drawn; hurts in every round of hits
};

inline bool isBeam(Trail trail) { return trail == Trail::BEAM || trail == Trail::SHORT_BEAM; }
inline bool seeksTarget(Trail trail) { return trail == Trail::BENDING || trail == Trail::HOMING; }
