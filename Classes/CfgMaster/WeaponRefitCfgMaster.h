/*
 * Finds refit rows in two ways: by weapon type and colour together, or through the positions that
 * one type's rows take in the table.
 */
#pragma once
// What refitting a weapon to the next colour takes.

#include <vector>

#include "Classes/CfgDescCpp/WeaponRefitCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponRefitCfgMaster
    : public CCfgKeyMaster<&vo::WeaponRefitCfgSet::weaponrefitcfg,
                           &vo::WeaponRefitCfg::weapontypeid, &vo::WeaponRefitCfg::color> {
public:
  const Row* GetCfg(uint32_t weaponType, uint32_t color) const {
    return find({weaponType, color}, __func__, "%s, can not find weapontypeid %u color %u item");
  }

  // Where the rows of a weapon type stand, for GetCfgByIdx.
  std::vector<int> getRefitArrByType(uint32_t weaponType) const {
    std::vector<int> positions;
    // A type whose rows stand at 0, 3 and 4 gives {0, 3, 4}. These are positions, not ids, so they
    // go stale when the table is loaded with other rows.
    for (int i = 0; i < rows().size(); ++i) {
      if (rows()[i].weapontypeid() == weaponType) positions.push_back(i);
    }
    if (positions.empty()) cfgError("%s, can not find type = %u refit", __func__, weaponType);
    return positions;
  }
  const Row* GetCfgByIdx(uint32_t position) const { return rowAt(position); }

private:
  const char* repeatedKeyLine() const override {
    return "%s, weapontypeid %u color %u is dup cfg id !";
  }
};
