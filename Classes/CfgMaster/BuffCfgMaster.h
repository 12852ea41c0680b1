#pragma once
// The timed states that skills, bullets, traps and pickups put on fighters.

#include "Classes/CfgDescCpp/BuffCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CBuffCfgMaster : public CCfgKeyMaster<&vo::BuffCfgSet::buffcfg, &vo::BuffCfg::buffid> {
public:
  const Row* GetBuffCfgByID(uint32_t id) const { return find(id, __func__); }
};
