/*
 * Finds a guild fight by its id; __func__ gives the log the name of this method.
 */
#pragma once
// The fights of a guild.

#include "Classes/CfgDescCpp/GuildActCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CGuildActCfgMaster
    : public CCfgKeyMaster<&vo::GuildActCfgSet::guildactcfg, &vo::GuildActCfg::id> {
public:
  const Row* GetGuildActCfgByID(uint32_t id) const { return find(id, __func__); }
};
