#pragma once
// The characters that stand in the city.

#include "Classes/CfgDescCpp/NPCCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class NPCCfgMaster : public CCfgKeyMaster<&vo::NPCCfgSet::npccfg, &vo::NPCCfg::npcid> {
public:
  const Row* getNPCCfgByID(uint32_t id) const { return find(id, __func__, kNoSuchRow); }
};
