#pragma once
// Limits and prices of gene strengthening at each player level.

#include "Classes/CfgDescCpp/PlayerEnforceCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CPlayerEnforceCfgMaster : public CCfgKeyMaster<&vo::PlayerEnforceCfgSet::playerenforcecfg,
                                                     &vo::PlayerEnforceCfg::level> {
public:
  const Row* GetCfgByLev(uint32_t level) const {
    return find(level, __func__, "%s, can not find cfgid = %u lev");
  }
};
