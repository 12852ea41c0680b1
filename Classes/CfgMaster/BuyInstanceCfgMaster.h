#pragma once
// What more fights on a stage cost, by the number of the purchase that day.

#include "Classes/CfgDescCpp/BuyInstanceCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CBuyInstanceCfgMaster
    : public CCfgKeyMaster<&vo::BuyInstanceCfgSet::buyinstancecfg, &vo::BuyInstanceCfg::count> {
public:
  const Row* GetBuyCostCfgByCnt(uint32_t count) const {
    return find(count, __func__, "%s, can not find cfgid = %u count");
  }
};
