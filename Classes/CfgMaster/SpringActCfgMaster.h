/*
 * Keys the festival's packages by day, which allows one row a day. A second row for a day is
 * reported with the line from repeatedKeyLine.
 */
#pragma once
// The gift packages of the spring festival, by day.

#include "Classes/CfgDescCpp/SpringActCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class SpringActCfgMaster
    : public CCfgKeyMaster<&vo::SpringActCfgSet::springactcfg, &vo::SpringActCfg::day> {
public:
  const Row* getSpringActCfg(uint32_t day) const {
    return find(day, __func__, "%s. Not found the cfg! Day=%u");
  }

private:
  const char* repeatedKeyLine() const override { return "%s, The key is already exist! Day=%u"; }
};
