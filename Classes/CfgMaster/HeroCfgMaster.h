#pragma once
// Looks and voices of the heroes.

#include "Classes/CfgDescCpp/HeroCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CHeroCfgMaster : public CCfgKeyMaster<&vo::HeroCfgSet::herocfg, &vo::HeroCfg::showid> {
public:
  const Row* GetHeroCfgByID(uint32_t look) const { return find(look, __func__); }

  // What the names of the hero's armatures start with, or null.
  const char* GetResName(uint32_t look) const {
    const Row* const row = GetHeroCfgByID(look);
    return row ? row->resname().c_str() : nullptr;
  }
};
