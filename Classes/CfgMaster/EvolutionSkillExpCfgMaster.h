#pragma once
// The experience that each level of an evolution skill takes.

#include "Classes/CfgDescCpp/EvolutionSkillExpCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class EvolutionSkillExpCfgMaster
    : public CCfgKeyMaster<&vo::EvolutionSkillExpCfgSet::evolutionskillexpcfg,
                           &vo::EvolutionSkillExpCfg::level> {
public:
  const Row* getEvolutionSkillExpCfgByID(uint32_t level) const {
    return find(level, __func__, kNoSuchRow);
  }
};
