#pragma once
// How strong the world boss is at each level.

#include "Classes/CfgDescCpp/WorldBossLvCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWorldBossLvCfgMaster
    : public CCfgKeyMaster<&vo::WorldBossLvCfgSet::worldbosslvcfg, &vo::WorldBossLvCfg::level> {
public:
  const Row* GetWorldBossCfgByLv(uint32_t level) const {
    return find(level, __func__, "%s, can not find world boss lv = %u");
  }
};
