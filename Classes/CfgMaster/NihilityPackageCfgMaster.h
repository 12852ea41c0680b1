#pragma once
// How many packages the floors of the tower give, by ranges of floors.

#include "Classes/CfgDescCpp/NihilityPackageCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CNihilityPackageCfgMaster
    : public CCfgKeyMaster<&vo::NihilityPackageCfgSet::nihilitypackagecfg,
                           &vo::NihilityPackageCfg::id> {
public:
  const Row* GetNihilityPackageCfgByID(uint32_t id) const {
    return find(id, __func__, "%s, can not find cfgid = %u NihilityPackageCfg");
  }

  // The first range of floors that includes the floor.
  const Row* GetNihilityPackageCfgByLv(uint32_t floor) const {
    const Row* const row = firstRow(
        [&](const Row& range) { return range.minlev() <= floor && floor <= range.maxlev(); });
    if (!row) cfgError("%s, can not find uLv = %u NihilityPackageCfg", __func__, floor);
    return row;
  }
};
