#pragma once
// The serums on offer before a run of the endless mode or of the tower. Their ids run 0, 1, 2.

#include "Classes/CfgDescCpp/GenStrengthenCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CGenStrengthenCfgMaster
    : public CCfgKeyMaster<&vo::GenStrengthenCfgSet::genstrengthencfg, &vo::GenStrengthenCfg::id> {
public:
  const Row* GetGenStrengthenCfgByID(uint32_t id) const { return find(id, __func__); }
};
