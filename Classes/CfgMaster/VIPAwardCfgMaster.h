#pragma once
// Awards by player level and VIP level, which no feature uses yet.

#include "Classes/CfgDescCpp/VIPAwardCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class VIPAwardCfgMaster
    : public CCfgKeyMaster<&vo::VIPAwardCfgSet::vipawardcfg, &vo::VIPAwardCfg::playerlv,
                           &vo::VIPAwardCfg::viplv> {
public:
  const Row* getVIPAwardCfg(uint32_t playerLevel, uint32_t vipLevel) const {
    return find({playerLevel, vipLevel}, __func__,
                "%s, can not find cfg PlayerLv = %u VIPLv = %u !");
  }

private:
  const char* repeatedKeyLine() const override { return "%s, key = %u_%u is dup cfg key !"; }
};
