#pragma once
// What stamina costs, by the number of the purchase that day.

#include "Classes/CfgDescCpp/CostCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CCostCfgMaster : public CCfgKeyMaster<&vo::CostCfgSet::buycostcfg, &vo::CostCfg::count> {
public:
  const Row* GetCostCfgByCount(uint32_t count) const {
    return find(count, __func__, "%s, can not find cfgid = %u count");
  }
};
