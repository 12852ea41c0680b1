#pragma once
// Numbered values that features ask for by id.

#include "Classes/CfgDescCpp/ConstantCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CConstantCfgMaster
    : public CCfgKeyMaster<&vo::ConstantCfgSet::constantcfg, &vo::ConstantCfg::id> {
public:
  const Row* GetConstantCfgByID(uint32_t id) const { return find(id, __func__); }
};
