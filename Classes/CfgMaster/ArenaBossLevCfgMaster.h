#pragma once
// How strong the arena's boss monsters are at each level.

#include "Classes/CfgDescCpp/ArenaBossLevCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CArenaBossLevCfgMaster
    : public CCfgKeyMaster<&vo::ArenaBossLevCfgSet::arenabosslevcfg, &vo::ArenaBossLevCfg::level> {
public:
  const Row* GetArenaBossLevCfgByLv(uint32_t level) const {
    return find(level, __func__, "%s, can not find cfgid = %u lv");
  }
};
