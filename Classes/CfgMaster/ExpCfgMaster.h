#pragma once
// The experience that each player level takes.

#include "Classes/CfgDescCpp/ExpCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class ExpCfgMaster : public CCfgKeyMaster<&vo::ExpCfgSet::expcfg, &vo::ExpCfg::level> {
public:
  const Row* getExpCfgByID(uint32_t level) const { return find(level, __func__, kNoSuchRow); }

  // The experience of all rows up to the level's own; 0 for a level that is not there.
  uint32_t getNextTotalExp(uint32_t level) const {
    const auto last = positionOf(level);
    uint32_t total = 0;
    for (int i = 0; last && i <= *last; ++i) total += static_cast<uint32_t>(rows()[i].exp());
    return total;
  }
};
