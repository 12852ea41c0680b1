#pragma once
// The parts for the refits of the hero, and how they are composed.

#include "Classes/CfgDescCpp/DotaItemCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class DotaItemCfgMaster
    : public CCfgKeyMaster<&vo::DotaItemCfgSet::dotaitemcfg, &vo::DotaItemCfg::dotaitemid> {
public:
  const Row* getDotaItemCfg(uint32_t id) const {
    return find(id, __func__, "%s. Not found the cfg! DotaItemID=%u");
  }

private:
  const char* repeatedKeyLine() const override {
    return "%s, The key is already exist! DotaItemID=%u";
  }
};
