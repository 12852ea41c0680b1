#pragma once
// What refitting a weapon to the next colour takes.

#include "Classes/CfgDescCpp/WeaponRefitCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponRefitCfgMaster
    : public CCfgKeyMaster<&vo::WeaponRefitCfgSet::weaponrefitcfg,
                           &vo::WeaponRefitCfg::weapontypeid, &vo::WeaponRefitCfg::color> {
public:
  const Row* GetCfg(uint32_t weaponType, uint32_t color) const {
    return find({weaponType, color}, __func__, "%s, can not find weapontypeid %u color %u item");
  }

private:
  const char* repeatedKeyLine() const override {
    return "%s, weapontypeid %u color %u is dup cfg id !";
  }
};
