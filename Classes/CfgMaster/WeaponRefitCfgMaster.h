#pragma once
// What refitting a weapon to the next colour takes.

#include "Classes/CfgDescCpp/WeaponRefitCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponRefitCfgMaster
    : public CCfgKeyMaster<&vo::WeaponRefitCfgSet::weaponrefitcfg,
                           &vo::WeaponRefitCfg::weapontypeid, &vo::WeaponRefitCfg::color> {
public:
  // Null for what cannot be refitted further.
  const Row* GetCfg(uint32_t weaponType, uint32_t color) const { return peek({weaponType, color}); }

private:
  const char* repeatedKeyLine() const override {
    return "%s, weapontypeid %u color %u is dup cfg id !";
  }
};
