#pragma once
// What daily tasks give, by ranges of player levels.

#include "Classes/CfgDescCpp/DailyTaskAwardCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class DailyTaskAwardCfgMaster
    : public CCfgKeyMaster<&vo::DailyTaskAwardCfgSet::dailytaskawardcfg,
                           &vo::DailyTaskAwardCfg::startlv, &vo::DailyTaskAwardCfg::endlv,
                           &vo::DailyTaskAwardCfg::mainawardtype> {
public:
  // The first row that includes the level, or null.
  const Row* getDailyTaskAwardCfg(uint32_t level, uint32_t awardType) const {
    return firstRow([&](const Row& row) {
      return row.startlv() <= level && level <= row.endlv() && row.mainawardtype() == awardType;
    });
  }

private:
  const char* repeatedKeyLine() const override { return "%s, startlv=%u endlv=%u is dup cfg key!"; }
};
