#pragma once
// The weapons that a hero can pick up for the rest of a fight.

#include "Classes/CfgDescCpp/WeaponBuffCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponBuffCfgMaster
    : public CCfgKeyMaster<&vo::WeaponBuffCfgSet::weaponbuffcfg, &vo::WeaponBuffCfg::id> {
public:
  const Row* GetWeaponBuffCfgByID(uint32_t id) const { return find(id, __func__); }
};
