#pragma once
// What the weapon array adds; the client takes the figures from the server.

#include "Classes/CfgDescCpp/WeaponArrayEffCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponArrayEffCfgMaster
    : public CCfgKeyMaster<&vo::WeaponArrayEffCfgSet::effects, &vo::WeaponArrayEffCfg::idx> {
public:
  const Row* GetWeaponArrayEffCfgByID(uint32_t index) const { return find(index, __func__); }
};
