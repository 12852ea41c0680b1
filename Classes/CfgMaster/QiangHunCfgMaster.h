#pragma once
// The cards and awards of the weapon souls, by layer and player level.

#include "Classes/CfgDescCpp/QiangHunCfg.pb.h"
#include "Classes/CfgMaster/CCfgMasterBase.h"

class CQiangHunCfgMaster : public CCfgMasterBase<&vo::QiangHunCfgSet::qianghuncfg> {
public:
  // The first row of the layer whose levels include the player's, or null.
  const Row* GetCfgByLayerAndLev(int layer, uint32_t level) const {
    return firstRow([&](const Row& row) {
      return row.layer() == static_cast<uint32_t>(layer) && row.minlevel() <= level &&
             level <= row.maxlevel();
    });
  }
};
