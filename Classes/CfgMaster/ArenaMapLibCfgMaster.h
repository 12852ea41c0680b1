#pragma once
// The maps that arena fights are drawn from.

#include "Classes/CfgDescCpp/ArenaMapLibCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CArenaMapLibCfgMaster
    : public CCfgKeyMaster<&vo::ArenaMapLibCfgSet::arenamaplibcfg, &vo::ArenaMapLibCfg::id> {
public:
  const Row* GetArenaMapLibCfgByID(uint32_t id) const { return find(id, __func__); }

  // Some map of an arena level, or null.
  const Row* GetArenaMapByLv(uint32_t level) const {
    return anyRow([&](const Row& map) { return map.arenalv() == level; });
  }
};
