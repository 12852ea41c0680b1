#pragma once
// Hit points of the monster in guild fights, by the player's level.

#include "Classes/CfgDescCpp/GuildActHpCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CGuildActHpCfgMaster
    : public CCfgKeyMaster<&vo::GuildActHpCfgSet::guildacthpcfg, &vo::GuildActHpCfg::level> {
public:
  const Row* GetGuildActHpCfgByID(uint32_t level) const { return find(level, __func__); }
};
