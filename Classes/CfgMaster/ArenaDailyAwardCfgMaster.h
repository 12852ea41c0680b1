#pragma once
// The arena's award of the day by level: 1, 2, 3 in the order of the file.

#include "Classes/CfgDescCpp/ArenaDailyAwardCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CArenaDailyAwardCfgMaster
    : public CCfgNumberedMaster<&vo::ArenaDailyAwardCfgSet::arenadailyawardcfg,
                                &vo::ArenaDailyAwardCfg::level> {
public:
  const Row* GetOneCfg(int level) const {
    return findOrWarn(static_cast<uint32_t>(level), __func__, "%s, invalid lv %u");
  }
};
