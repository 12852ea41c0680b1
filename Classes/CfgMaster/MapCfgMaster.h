#pragma once
// The background and level map of each fight scene.

#include "Classes/CfgDescCpp/MapCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CMapCfgMaster : public CCfgKeyMaster<&vo::MapCfgSet::mapcfg, &vo::MapCfg::id> {
public:
  const Row* GetMapCfgByID(uint32_t scene) const { return find(scene, __func__); }
};
