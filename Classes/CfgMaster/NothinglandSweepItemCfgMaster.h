#pragma once
// The items that let the player skip floors of the tower, which no feature uses yet.

#include "Classes/CfgDescCpp/NothinglandSweepItemCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CNothinglandSweepItemCfgMaster
    : public CCfgKeyMaster<&vo::NothinglandSweepItemCfgSet::nothinglandsweepitemcfg,
                           &vo::NothinglandSweepItemCfg::itemid> {
public:
  const Row* GetNothinglandSweepItemCfgByID(uint32_t item) const { return find(item, __func__); }
};
