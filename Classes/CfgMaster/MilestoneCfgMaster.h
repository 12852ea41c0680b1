/*
 * Finds a milestone by its id and reports a missing one with the shared line kNoSuchRow.
 */
#pragma once
// The milestones and their awards.

#include "Classes/CfgDescCpp/MilestoneCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class MilestoneCfgMaster
    : public CCfgKeyMaster<&vo::MilestoneCfgSet::milestonecfg, &vo::MilestoneCfg::milestoneid> {
public:
  const Row* getMilestoneCfgByID(uint32_t id) const { return find(id, __func__, kNoSuchRow); }
};
