#pragma once
// What more fights on a stage cost, by the number of the purchase that day. No feature uses it yet.

#include "Classes/CfgDescCpp/BuyInstanceCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CBuyInstanceCfgMaster
    : public CCfgKeyMaster<&vo::BuyInstanceCfgSet::buyinstancecfg, &vo::BuyInstanceCfg::count> {};
