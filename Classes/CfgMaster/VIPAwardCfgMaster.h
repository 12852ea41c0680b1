#pragma once
// Awards by player level and VIP level, which no feature uses yet.

#include "Classes/CfgDescCpp/VIPAwardCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class VIPAwardCfgMaster
    : public CCfgKeyMaster<&vo::VIPAwardCfgSet::vipawardcfg, &vo::VIPAwardCfg::playerlv,
                           &vo::VIPAwardCfg::viplv> {
private:
  const char* repeatedKeyLine() const override { return "%s, key = %u_%u is dup cfg key !"; }
};
