#pragma once
// What each enlargement of the bag costs, which no feature uses yet. The steps run 0, 1, 2 in the
// order of the file.

#include "Classes/CfgDescCpp/BagenlargeCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CBagenlargeCfgMaster
    : public CCfgNumberedMaster<&vo::BagenlargeCfgSet::bagenlarge1, &vo::BagenlargeCfg::bagidx, 0> {
public:
  // The price of several steps, both ends included; 0 when the table does not go so far.
  int GetGold(uint32_t first, uint32_t last) const {
    if (!rowOf(last)) return 0;
    if (first > last) cfgWarning("%s, invalid param", __func__);
    int price = 0;
    for (uint32_t step = first; step <= last; ++step)
      price += static_cast<int>(rowOf(step)->price());
    return price;
  }

private:
  void logMisplaced(uint32_t step, uint32_t) const override {
    cfgWarning("%s, invalid bag idx %u", "ValidateCfg", step);
  }
};
