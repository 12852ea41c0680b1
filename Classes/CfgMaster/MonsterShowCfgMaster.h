#pragma once
// Looks and behaviour of the monsters whose strength comes from a table of levels.

#include <string>

#include "Classes/CfgDescCpp/MonsterShowCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CMonsterShowCfgMaster
    : public CCfgKeyMaster<&vo::MonsterShowCfgSet::monstershowcfg, &vo::MonsterShowCfg::avatar> {
public:
  const Row* GetMonsterShowCfgByShowID(const std::string& avatar) const {
    return find(avatar, __func__, "%s, can not find cfgid = %s");
  }

  // Some monster of a type.
  const Row* GetMonsterShowCfgRand(uint32_t type) const {
    const Row* const row =
        anyRow([&](const Row& monster) { return monster.monstertype() == type; });
    if (!row) cfgError(kNoSuchItem, __func__, type);
    return row;
  }

private:
  const char* repeatedKeyLine() const override { return "%s, cfgid = %s is dup cfg id !"; }
};
