#pragma once
// One skill of a fighter: its row, when it was last cast, and whom that cast has hit.

#include "Classes/CfgDescCpp/SkillCfg.pb.h"
#include "Classes/game/fight/rules/HitCounts.h"

// A boss's great skill: he saves his energy for it, and it is seen in front of the dark mask.
inline bool isGreatSkill(uint32_t skillID) { return skillID > 20000 && skillID <= 29999; }

struct CQSkillCell {
  // On the fighter's clock.
  double readyTime() const { return LastCastTime + Cfg.cd(); }
  bool isReady(double now) const { return SkillID != 0 && readyTime() < now; }

  uint32_t SkillID = 0;  // 0: the place is empty
  double LastCastTime = 0;
  com::cfg::vo::SkillCfg Cfg;
  HitCounts hits;
};
