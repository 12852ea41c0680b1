#pragma once
// Which look the world boss has on which day of the week.

#include "Classes/CfgDescCpp/WorldBossShowLibCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWorldBossShowLibCfgMaster
    : public CCfgKeyMaster<&vo::WorldBossShowLibCfgSet::worldbossshowlibcfg,
                           &vo::WorldBossShowLibCfg::day> {
public:
  const Row* GetWorldBossCfgByDay(uint32_t day) const {
    return find(day, __func__, "%s, can not find boss cfg by day = %u item");
  }
};
