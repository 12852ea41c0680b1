/*
 * Finds the row of one VIP level; the message for a missing row names that level.
 */
#pragma once
// The VIP levels, rising.

#include "Classes/CfgDescCpp/VIPLvCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class VIPLvCfgMaster : public CCfgKeyMaster<&vo::VIPLvCfgSet::viplvcfg, &vo::VIPLvCfg::viplv> {
public:
  const Row* getVIPLvCfg(uint32_t level) const {
    return find(level, __func__, "%s, can not find VIPLv = %u !");
  }
};
