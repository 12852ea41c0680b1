#pragma once
// The awards for signing in, by day: 1, 2, 3 in the order of the file.

#include "Classes/CfgDescCpp/DailyRegAwardCfg.pb.h"
#include "Classes/CfgMaster/CCfgNumberedMaster.h"

class CDailyRegAwardCfgMaster
    : public CCfgNumberedMaster<&vo::DailyRegAwardCfgSet::dailyregawardcfg,
                                &vo::DailyRegAwardCfg::day> {
public:
  // Null for a day without an award.
  const Row* GetCfg(uint32_t day) const { return rowOf(day); }
  int GetMaxDay() const { return rows().size(); }

private:
  void logMisplaced(uint32_t day, uint32_t) const override {
    cfgError("%s, id %u is dup cfg id !", "ValidateCfg", day);
  }
};
