#pragma once
// Building items, which no feature uses yet.

#include "Classes/CfgDescCpp/BuildItemCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CBuildItemCfgMaster
    : public CCfgKeyMaster<&vo::BuildItemCfgSet::builditemcfg, &vo::BuildItemCfg::itemid> {
public:
  const Row* GetBuildItemCfgByID(uint32_t id) const { return find(id, __func__); }
};
