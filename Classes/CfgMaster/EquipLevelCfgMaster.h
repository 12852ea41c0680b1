#pragma once
// The experience that each equipment level takes.

#include "Classes/CfgDescCpp/EquipLevelCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CEquipLevelCfgMaster
    : public CCfgKeyMaster<&vo::EquipLevelCfgSet::equiplevelcfg, &vo::EquipLevelCfg::level> {
public:
  const Row* GetCfg(uint32_t level) const { return find(level, __func__); }
};
