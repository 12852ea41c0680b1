#pragma once
// The experience that each player level takes.

#include "Classes/CfgDescCpp/ExpCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class ExpCfgMaster : public CCfgKeyMaster<&vo::ExpCfgSet::expcfg, &vo::ExpCfg::level> {
public:
  const Row* getExpCfgByID(uint32_t level) const { return find(level, __func__, kNoSuchRow); }
};
