#pragma once
// The arena's award for one fight by level: 1, 2, 3 in the order of the file.

#include "Classes/CfgDescCpp/ArenaFightAwardCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CArenaFightAwardCfgMaster
    : public CCfgNumberedMaster<&vo::ArenaFightAwardCfgSet::arenafightawardcfg,
                                &vo::ArenaFightAwardCfg::level> {
public:
  const Row* GetAwardCfg(uint32_t level) const {
    return findOrWarn(level, __func__, "%s, invalid lv %u");
  }
};
