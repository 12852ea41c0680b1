#pragma once
// One skill of a fighter: its row, when it was last cast, and whom that cast has hit.

#include "Classes/CfgDescCpp/SkillCfg.pb.h"
#include "Classes/game/fight/rules/HitCounts.h"

struct CQSkillCell {
  // On the fighter's clock.
  double readyTime() const { return LastCastTime + Cfg.cd(); }

  uint32_t SkillID = 0;  // 0: the place is empty
  double LastCastTime = 0;
  com::cfg::vo::SkillCfg Cfg;
  HitCounts hits;
};
