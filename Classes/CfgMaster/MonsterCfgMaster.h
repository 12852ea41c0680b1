#pragma once
// The monsters that level maps place, each with fixed strength.

#include "Classes/CfgDescCpp/MonsterCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CMonsterCfgMaster
    : public CCfgKeyMaster<&vo::MonsterCfgSet::monstercfg, &vo::MonsterCfg::id> {
public:
  const Row* GetMonsterCfgByID(uint32_t id) const { return find(id, __func__); }

  // The walking speed that a new monster draws.
  static uint32_t GetRandSpeed(const Row& row) {
    return static_cast<uint32_t>(CVLib::CRandom::GetRandAbove(
        static_cast<int>(row.minwalkspeed()), static_cast<int>(row.maxwalkspeed())));
  }
};
