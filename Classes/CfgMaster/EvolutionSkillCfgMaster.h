#pragma once
// The steps of evolution. Each row holds the sum of all steps up to it.

#include "Classes/CfgDescCpp/EvolutionSkillCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class EvolutionSkillCfgMaster : public CCfgKeyMaster<&vo::EvolutionSkillCfgSet::evolutionskillcfg,
                                                     &vo::EvolutionSkillCfg::evolutionid> {
public:
  const Row* getEvolutionSkillCfgByID(uint32_t id) const { return find(id, __func__, kNoSuchRow); }
};
