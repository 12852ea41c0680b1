#pragma once
// What one more arena fight costs, by the number of the purchase that day: 1, 2, 3 in the order
// of the file.

#include "Classes/CfgDescCpp/ArenaBuyNumCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CArenaBuyNumCfgMaster
    : public CCfgNumberedMaster<&vo::ArenaBuyNumCfgSet::arenabuynumcfg, &vo::ArenaBuyNumCfg::num> {
public:
  // Purchases beyond the table cost as much as its last one. 0, or -1 without a price.
  int GetGold(int number, uint32_t& gold) const {
    if (number < 1) cfgWarning("%s, invalid uiNum %u", __func__, number);
    const Row* const row = rowOfOrLast(number);
    if (!row) return -1;
    gold = row->gold();
    return 0;
  }

private:
  void logMisplaced(uint32_t number, uint32_t) const override {
    cfgWarning("%s, invalid num %u", "ValidateCfg", number);
  }
};
