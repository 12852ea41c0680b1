#pragma once
// The effects that play in the city by themselves.

#include "Classes/CfgDescCpp/SceneEffCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CSceneEffCfgMaster
    : public CCfgKeyMaster<&vo::SceneEffCfgSet::sceneeffcfg, &vo::SceneEffCfg::id> {
public:
  const Row* GetSceneEffCfgByID(uint32_t id) const { return find(id, __func__); }
};
