/*
 * Finds refit rows by part and colour together.
 */
#pragma once
// What refitting equipment to the next colour takes.

#include "Classes/CfgDescCpp/EquipRefitCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CEquipRefitCfgMaster
    : public CCfgKeyMaster<&vo::EquipRefitCfgSet::equiprefitcfg, &vo::EquipRefitCfg::part,
                           &vo::EquipRefitCfg::color> {
public:
  const Row* GetCfg(uint32_t part, uint32_t color) const {
    // The key follows the order of the base's template arguments, part before colour. Both are
    // plain numbers, so swapped ones would still compile.
    return find({part, color}, __func__, "%s, can not find part%u color %u item");
  }

private:
  const char* repeatedKeyLine() const override { return "%s, part%u color %u is dup cfg id !"; }
};
