#pragma once
// The rules of the weapon array, paragraph by paragraph.

#include "Classes/CfgDescCpp/WeaponArrayRuleCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponArrayRuleCfgMaster
    : public CCfgKeyMaster<&vo::WeaponArrayRuleCfgSet::weaponarrayrulecfg,
                           &vo::WeaponArrayRuleCfg::id> {
public:
  const Row* GetRuleCfgByID(uint32_t id) const { return find(id, __func__); }
};
