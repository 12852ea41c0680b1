#pragma once
// How strong the monsters of the endless mode, the tower and the arena are at each level.

#include "Classes/CfgDescCpp/MonsterLevCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CMonsterLevCfgMaster
    : public CCfgKeyMaster<&vo::MonsterLevCfgSet::monsterlevcfg, &vo::MonsterLevCfg::level> {
public:
  const Row* GetMonsterLevCfgByLev(uint32_t level) const { return find(level, __func__); }
};
