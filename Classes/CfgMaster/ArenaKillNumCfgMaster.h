#pragma once
// The effects for kills in the arena, with rising counts.

#include "Classes/CfgDescCpp/ArenaKillNumCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CArenaKillNumCfgMaster
    : public CCfgKeyMaster<&vo::ArenaKillNumCfgSet::arenakillnumcfg, &vo::ArenaKillNumCfg::lev> {
public:
  // The effect of the player's n-th kill; the last one for kills beyond the table.
  const Row* GetCfgByKillNum(uint32_t kills) const {
    const Row* const row = firstRow([&](const Row& step) { return step.killnum() >= kills; });
    return row ? row : rowAt(rows().size() - 1);
  }
};
