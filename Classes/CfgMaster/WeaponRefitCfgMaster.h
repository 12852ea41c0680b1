#pragma once
// What refitting a weapon to the next colour takes.

#include "Classes/CfgDescCpp/WeaponRefitCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponRefitCfgMaster
    : public CCfgKeyMaster<&vo::WeaponRefitCfgSet::weaponrefitcfg,
                           &vo::WeaponRefitCfg::weapontypeid, &vo::WeaponRefitCfg::color> {
private:
  const char* repeatedKeyLine() const override {
    return "%s, weapontypeid %u color %u is dup cfg id !";
  }
};
