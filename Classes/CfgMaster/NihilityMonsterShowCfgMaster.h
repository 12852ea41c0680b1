#pragma once
// The monsters of the tower, the arena and the boss war. Their strength comes from their level.

#include "Classes/CfgDescCpp/NihilityMonsterShowCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CNihilityMonsterShowCfgMaster
    : public CCfgKeyMaster<&vo::NihilityMonsterShowCfgSet::nihilitymonstershowcfg,
                           &vo::NihilityMonsterShowCfg::cfgid> {
public:
  const Row* GetNihilityMonsterShowCfgByID(uint32_t id) const { return find(id, __func__); }
};
