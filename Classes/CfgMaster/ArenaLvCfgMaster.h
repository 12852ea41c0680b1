#pragma once
// The arena's levels. They run 1, 2, 3 in the order of the file, with rising scores.

#include "Classes/CfgDescCpp/ArenaLvCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CArenaLvCfgMaster
    : public CCfgNumberedMaster<&vo::ArenaLvCfgSet::arenalvcfg, &vo::ArenaLvCfg::level> {
public:
  // The level that a score reaches; the last one for scores beyond the table.
  const Row* GetCfgByScore(int score) const;

  const Row* GetOneCfg(int level) const {
    return findOrWarn(static_cast<uint32_t>(level), __func__, "%s, invalid lv %u");
  }
};
