#pragma once
// The roles that a new player chooses from.

#include "Classes/CfgDescCpp/PlayerInitCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CPlayerInitCfgMaster
    : public CCfgKeyMaster<&vo::PlayerInitCfgSet::playerinitcfg, &vo::PlayerInitCfg::playerid> {
public:
  const Row* GetPlayerCfgByID(uint32_t id) const { return find(id, __func__); }
};
