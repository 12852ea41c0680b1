#pragma once
// How strong the monsters of the common defence are. The levels run 1, 2, 3 in the order of the
// file.

#include "Classes/CfgDescCpp/CVZMonsterCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CCVZMonsterCfgMaster
    : public CCfgNumberedMaster<&vo::CVZMonsterCfgSet::cvzmonstercfg, &vo::CVZMonsterCfg::level> {
public:
  const Row* GetCfg(uint32_t level) const {
    const Row* const row = rowOf(level);
    if (!row) cfgError("%s, id %u is not exist !", __func__, level);
    return row;
  }

private:
  void logMisplaced(uint32_t level, uint32_t) const override {
    cfgError(kRepeatedKey, "ValidateCfg", level);
  }
};
