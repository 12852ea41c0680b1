#pragma once
// What opens the cells of the weapon array.

#include "Classes/CfgDescCpp/WeaponArrayOpenCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponArrayOpenCfgMaster
    : public CCfgKeyMaster<&vo::WeaponArrayOpenCfgSet::cells, &vo::WeaponArrayOpenCfg::idx> {
public:
  const Row* GetWeaponArrayOpenCfgByID(uint32_t index) const { return find(index, __func__); }
};
