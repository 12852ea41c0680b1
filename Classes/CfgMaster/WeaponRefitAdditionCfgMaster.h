#pragma once
// How much each colour adds to weapons. The colours run 1, 2, 3 in the order of the file.

#include "Classes/CfgDescCpp/WeaponRefitAdditionCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CWeaponRefitAdditionCfgMaster
    : public CCfgNumberedMaster<&vo::WeaponRefitAdditionCfgSet::weaponrefitadditioncfg,
                                &vo::WeaponRefitAdditionCfg::quality> {
public:
  // Null for a colour that weapons do not reach.
  const Row* GetCfg(uint32_t quality) const { return rowOf(quality); }

private:
  void logMisplaced(uint32_t, uint32_t) const override { cfgWarning("%s", "ValidateCfg"); }
};
