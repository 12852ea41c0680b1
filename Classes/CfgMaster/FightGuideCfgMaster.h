/*
 * Finds a step of the guide by its stepid, with a log line of its own for a missing step.
 */
#pragma once
// The steps of the scripted first fight.

#include "Classes/CfgDescCpp/FightGuideCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CFightGuideCfgMaster
    : public CCfgKeyMaster<&vo::FightGuideCfgSet::fightguidecfg, &vo::FightGuideCfg::stepid> {
public:
  const Row* GetFightGuideCfgByID(uint32_t step) const {
    return find(step, __func__, "%s, can not find fihgt guide id = %u");
  }
};
