#pragma once
// How the weapons' table counts time.

#include "Classes/CfgDescCpp/WeaponCfg.pb.h"

namespace rules {

constexpr uint32_t kOneShotASecond = 1270;  // as a ShotSpeed

// For how long a full magazine fires.
inline float magazineSeconds(const com::cfg::vo::WeaponCfg& weapon) {
  return static_cast<float>(weapon.bulletval()) / 1000;
}

}  // namespace rules
