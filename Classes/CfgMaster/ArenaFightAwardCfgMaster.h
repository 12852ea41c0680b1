#pragma once
// The arena's award for one fight by level: 1, 2, 3 in the order of the file.

#include "Classes/CfgDescCpp/ArenaFightAwardCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CArenaFightAwardCfgMaster
    : public CCfgNumberedMaster<&vo::ArenaFightAwardCfgSet::arenafightawardcfg,
                                &vo::ArenaFightAwardCfg::level> {
public:
  const Row* GetAwardCfg(uint32_t level) const {
    const Row* const row = rowOf(level);
    if (!row) cfgWarning("%s, invalid lv %u", __func__, level);
    return row;
  }

private:
  void logMisplaced(uint32_t level, uint32_t) const override {
    cfgWarning("%s, invalid level %u", "ValidateCfg", level);
  }
};
