#pragma once
// The fixed prize of each kind of lottery draw, in the order of the kinds.

#include "Classes/CfgDescCpp/WeaponLotteryCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponLotteryCfgMaster
    : public CCfgKeyMaster<&vo::WeaponLotteryCfgSet::weaponlotterycfg, &vo::WeaponLotteryCfg::id> {
};
