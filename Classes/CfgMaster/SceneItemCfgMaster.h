#pragma once
// The things on the maps that block the way or break.

#include "Classes/CfgDescCpp/SceneItemCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CSceneItemCfgMaster
    : public CCfgKeyMaster<&vo::SceneItemCfgSet::sceneitemcfg, &vo::SceneItemCfg::itemid> {
public:
  const Row* GetSceneItemCfgByID(uint32_t id) const { return find(id, __func__); }
};
