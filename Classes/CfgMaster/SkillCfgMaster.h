#pragma once
// The skills of heroes and monsters.

#include "Classes/CfgDescCpp/SkillCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CSkillCfgMaster : public CCfgKeyMaster<&vo::SkillCfgSet::skillcfg, &vo::SkillCfg::skillid> {
public:
  const Row* GetSkillCfgByID(uint32_t id) const { return findOrWarn(id, __func__); }
};
