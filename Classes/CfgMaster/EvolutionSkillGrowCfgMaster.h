#pragma once
// The evolution skills and what they become with each level.

#include "Classes/CfgDescCpp/EvolutionSkillGrowCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class EvolutionSkillGrowCfgMaster
    : public CCfgKeyMaster<&vo::EvolutionSkillGrowCfgSet::evolutionskillgrowcfg,
                           &vo::EvolutionSkillGrowCfg::startskillid> {
public:
  const Row* getEvolutionSkillGrowCfgByID(uint32_t startSkill) const {
    return find(startSkill, __func__, kNoSuchRow);
  }
};
