#pragma once
// The kinds of weapons, in the order of the weapon library's tabs.

#include "Classes/CfgDescCpp/WeaponTypeCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponTypeCfgMaster
    : public CCfgKeyMaster<&vo::WeaponTypeCfgSet::weapontypecfg, &vo::WeaponTypeCfg::type> {
public:
  const Row* GetWeaponTypeCfgByID(uint32_t type) const { return find(type, __func__); }
};
