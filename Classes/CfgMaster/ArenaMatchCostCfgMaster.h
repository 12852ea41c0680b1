#pragma once
// What searching an opponent costs, by the number of the search that day: 1, 2, 3 in the order
// of the file.

#include "Classes/CfgDescCpp/ArenaMatchCostCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CArenaMatchCostCfgMaster
    : public CCfgNumberedMaster<&vo::ArenaMatchCostCfgSet::arenamatchcostcfg,
                                &vo::ArenaMatchCostCfg::num> {
public:
  // Searches beyond the table cost as much as its last one. 0, or -1 without a price.
  int GetCostCoin(int number, uint32_t& coin) const {
    if (number < 1) cfgWarning("%s, invalid uiNum %u", __func__, number);
    const Row* const row = rowOfOrLast(number);
    if (!row) return -1;
    coin = row->coin();
    return 0;
  }

private:
  void logMisplaced(uint32_t number, uint32_t) const override {
    cfgWarning("%s, invalid num %u", "ValidateCfg", number);
  }
};
