#pragma once
// The constants of the damage formula. Fights use row 1.

#include "Classes/CfgDescCpp/BattleSysCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CBattleSysCfgMaster
    : public CCfgKeyMaster<&vo::BattleSysCfgSet::battlecfg, &vo::BattleSysCfg::cfgid> {
public:
  const Row* GetBattleCfgByID(uint32_t id) const { return find(id, __func__); }
};
