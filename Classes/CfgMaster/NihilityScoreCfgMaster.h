#pragma once
// Score and monster level of each floor of the tower.

#include "Classes/CfgDescCpp/NihilityScoreCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CNihilityScoreCfgMaster
    : public CCfgKeyMaster<&vo::NihilityScoreCfgSet::nihilityscorecfg, &vo::NihilityScoreCfg::lev> {
public:
  const Row* GetNihilityScoreCfgByLev(uint32_t floor) const {
    return find(floor, __func__, "%s, can not find cfgid = %u lev");
  }
};
