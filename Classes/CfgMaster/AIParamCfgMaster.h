/*
 * GetAICfgByID hands the id to the base's find, along with its own name and message.
 */
#pragma once
// How monsters behave.

#include "Classes/CfgDescCpp/AIParamCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CAIParamCfgMaster
    : public CCfgKeyMaster<&vo::AIParamCfgSet::aiparamcfg, &vo::AIParamCfg::id> {
public:
  const Row* GetAICfgByID(uint32_t id) const {
    return find(id, __func__, "%s, can not find AI = %u cfgID");
  }
};
