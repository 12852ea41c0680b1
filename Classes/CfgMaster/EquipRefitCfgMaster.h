#pragma once
// What refitting equipment to the next colour takes.

#include "Classes/CfgDescCpp/EquipRefitCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CEquipRefitCfgMaster
    : public CCfgKeyMaster<&vo::EquipRefitCfgSet::equiprefitcfg, &vo::EquipRefitCfg::part,
                           &vo::EquipRefitCfg::color> {
private:
  const char* repeatedKeyLine() const override { return "%s, part%u color %u is dup cfg id !"; }
};
