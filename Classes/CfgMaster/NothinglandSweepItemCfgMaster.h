#pragma once
// The tickets that let the player skip floors of the tower. CNihilityItemPanel lists them.

#include "Classes/CfgDescCpp/NothinglandSweepItemCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CNothinglandSweepItemCfgMaster
    : public CCfgKeyMaster<&vo::NothinglandSweepItemCfgSet::nothinglandsweepitemcfg,
                           &vo::NothinglandSweepItemCfg::itemid> {
public:
  const Row* GetNothinglandSweepItemCfgByID(uint32_t item) const { return find(item, __func__); }
};
