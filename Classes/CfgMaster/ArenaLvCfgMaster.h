#pragma once
// The arena's levels. They run 1, 2, 3 in the order of the file, with rising scores.

#include "Classes/CfgDescCpp/ArenaLvCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CArenaLvCfgMaster
    : public CCfgNumberedMaster<&vo::ArenaLvCfgSet::arenalvcfg, &vo::ArenaLvCfg::level> {
public:
  // The level that a score lies in; the last one for scores beyond the table.
  const Row* GetCfgByScore(int score) const;
  // Its number, from 1. The result is 0.
  int GetLvByScore(int score, int& level) const;
  // The scores between which that level lies; the top one's begin at its own. The result is 0.
  int GetLvRange(int score, int& low, int& high) const;

  const Row* GetOneCfg(int level) const {
    return findOrWarn(static_cast<uint32_t>(level), __func__, "%s, invalid lv %u");
  }
};
