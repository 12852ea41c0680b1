#pragma once
// The stages and background of the tutorial's map fight.

#include "Classes/CfgDescCpp/FightGuideMapCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CFightGuideMapCfgMaster : public CCfgKeyMaster<&vo::FightGuideMapCfgSet::fightguidemapcfg,
                                                     &vo::FightGuideMapCfg::mapid> {
public:
  const Row* GetFightGuideMapCfgByID(uint32_t scene) const { return find(scene, __func__); }
};
