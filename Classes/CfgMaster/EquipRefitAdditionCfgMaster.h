#pragma once
// How much each colour adds to equipment. The colours run 1, 2, 3 in the order of the file.

#include "Classes/CfgDescCpp/EquipRefitAdditionCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CEquipRefitAdditionCfgMaster
    : public CCfgNumberedMaster<&vo::EquipRefitAdditionCfgSet::equiprefitadditioncfg,
                                &vo::EquipRefitAdditionCfg::quality> {
public:
  // Null for a colour that equipment does not reach.
  const Row* GetCfg(uint32_t quality) const { return rowOf(quality); }
  int GetMaxQuality() const { return rows().size(); }

private:
  void logMisplaced(uint32_t, uint32_t position) const override {
    cfgWarning("%s,must be sorted! index %d", "ValidateCfg", position);
  }
};
