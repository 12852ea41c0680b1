#pragma once
// All scenes that the player can enter.

#include "Classes/CfgDescCpp/SceneCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class SceneCfgMaster : public CCfgKeyMaster<&vo::SceneCfgSet::scenecfg, &vo::SceneCfg::sceneid> {
public:
  const Row* getSceneCfgByID(uint32_t id) const { return find(id, __func__, kNoSuchRow); }
};
