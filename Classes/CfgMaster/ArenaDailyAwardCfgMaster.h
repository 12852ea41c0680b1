#pragma once
// The arena's award of the day by level: 1, 2, 3 in the order of the file.

#include "Classes/CfgDescCpp/ArenaDailyAwardCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CArenaDailyAwardCfgMaster
    : public CCfgNumberedMaster<&vo::ArenaDailyAwardCfgSet::arenadailyawardcfg,
                                &vo::ArenaDailyAwardCfg::level> {
public:
  const Row* GetOneCfg(int level) const {
    const Row* const row = rowOf(level);
    if (!row) cfgWarning("%s, invalid lv %u", __func__, level);
    return row;
  }

private:
  void logMisplaced(uint32_t level, uint32_t) const override {
    cfgWarning("%s, invalid level %u", "ValidateCfg", level);
  }
};
