#pragma once
// The city's scenes, in the order in which one walks through them.

#include "Classes/CfgDescCpp/OSDCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class OSDCfgMaster : public CCfgKeyMaster<&vo::OSDCfgSet::osdcfg, &vo::OSDCfg::sceneid> {
public:
  const Row* getOSDCfgByID(uint32_t scene) const { return find(scene, __func__, kNoSuchRow); }

  // The scene that one walks on or back to; at either end of the city the scene itself.
  const Row* getNextOSDCfg(uint32_t scene) const { return neighbour(scene, 1); }
  const Row* getPrevOSDCfg(uint32_t scene) const { return neighbour(scene, -1); }

private:
  const Row* neighbour(uint32_t scene, int step) const {
    const auto position = positionOf(scene);
    if (!position) return nullptr;
    const Row* const next = rowAt(*position + step);
    return next ? next : rowAt(*position);
  }
};
