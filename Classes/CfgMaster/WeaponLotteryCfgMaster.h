#pragma once
// The fixed prize of each kind of lottery draw, in the order of the kinds.

#include "Classes/CfgDescCpp/WeaponLotteryCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponLotteryCfgMaster
    : public CCfgKeyMaster<&vo::WeaponLotteryCfgSet::weaponlotterycfg, &vo::WeaponLotteryCfg::id> {
public:
  // Row 1 is for kind 1, and so on.
  const Row* GetWeaponLotteryCfg(int type) const;
};
