#pragma once
// The experience that each weapon level takes.

#include "Classes/CfgDescCpp/WeaponLevelCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponLevelCfgMaster
    : public CCfgKeyMaster<&vo::WeaponLevelCfgSet::weaponlevelcfg, &vo::WeaponLevelCfg::level> {
public:
  const Row* GetWeaponLevelCfgByID(uint32_t level) const { return find(level, __func__); }

  // 0 while the table is empty.
  uint32_t GetMaxLevel() const {
    uint32_t highest = 0;
    for (const Row& row : rows()) highest = std::max(highest, row.level());
    return highest;
  }
};
