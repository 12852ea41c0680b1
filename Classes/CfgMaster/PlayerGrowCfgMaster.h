/*
 * Uses the level itself as the key, so each level needs its own row. Missing and repeated levels
 * both get messages that name the level.
 */
#pragma once
// The player's attributes at each level.

#include "Classes/CfgDescCpp/PlayerGrowCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class PlayerGrowCfgMaster
    : public CCfgKeyMaster<&vo::PlayerGrowCfgSet::playergrowcfg, &vo::PlayerGrowCfg::level> {
public:
  const Row* getPlayerGrowCfg(uint32_t level) const {
    return find(level, __func__, "%s. Not found the cfg! Level=%u");
  }

private:
  const char* repeatedKeyLine() const override { return "%s, The key is already exist! Level=%u"; }
};
