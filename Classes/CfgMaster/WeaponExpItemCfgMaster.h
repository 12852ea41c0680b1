#pragma once
// The items that feed weapons.

#include "Classes/CfgDescCpp/WeaponExpItemCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponExpItemCfgMaster : public CCfgKeyMaster<&vo::WeaponExpItemCfgSet::weaponexpitemcfg,
                                                     &vo::WeaponExpItemCfg::itemcfgid> {};
