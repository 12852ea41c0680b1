#pragma once
// The pickups that lie on the floor.

#include "Classes/CfgDescCpp/FloorBuffCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CFloorBuffCfgMaster
    : public CCfgKeyMaster<&vo::FloorBuffCfgSet::floorbuffcfg, &vo::FloorBuffCfg::id> {
public:
  const Row* GetFloorBuffCfgByID(uint32_t id) const { return find(id, __func__); }
};
