#pragma once
// The effects for kill streaks. The last row's count starts the streak anew.

#include "Classes/CfgDescCpp/FightKillNumCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CFightKillNumCfgMaster
    : public CCfgKeyMaster<&vo::FightKillNumCfgSet::fightkillnumcfg, &vo::FightKillNumCfg::lev> {
public:
  // The effect that a kill of the streak sets off, or null.
  const Row* GeCfgByKillNum(uint32_t kills) const {
    const Row* const last = rowAt(rows().size() - 1);
    if (kills == 0 || !last || last->killnum() == 0) return nullptr;
    const uint32_t inCycle = kills % last->killnum();
    return firstRow([&](const Row& row) { return row.killnum() == inCycle; });
  }
};
