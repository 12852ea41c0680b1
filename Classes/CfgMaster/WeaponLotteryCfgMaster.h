#pragma once
// The prizes of the lottery. All rows of a Type are equally likely.

#include "Classes/CfgDescCpp/WeaponLotteryCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponLotteryCfgMaster
    : public CCfgKeyMaster<&vo::WeaponLotteryCfgSet::weaponlotterycfg, &vo::WeaponLotteryCfg::id> {
public:
  // The first prize of a CS_LOTTERY_TYPE, or null.
  const Row* GetWeaponLotteryCfg(int type) const;
};
