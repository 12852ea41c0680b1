#pragma once
// What each enlargement of the bag costs, which no feature uses yet. The steps run 0, 1, 2 in the
// order of the file.

#include "Classes/CfgDescCpp/BagenlargeCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CBagenlargeCfgMaster
    : public CCfgNumberedMaster<&vo::BagenlargeCfgSet::bagenlarge1, &vo::BagenlargeCfg::bagidx, 0> {
private:
  void logMisplaced(uint32_t step, uint32_t) const override {
    cfgWarning("%s, invalid bag idx %u", "ValidateCfg", step);
  }
};
