/*
 * Keys the texts by the type of condition, so the id in the method's name and the cfgid in its
 * message are both that type.
 */
#pragma once
// The texts for the conditions of hidden awards.

#include "Classes/CfgDescCpp/WarAwardConditionCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWarAwardConditionCfgMaster
    : public CCfgKeyMaster<&vo::WarAwardConditionCfgSet::warawardconditioncfg,
                           &vo::WarAwardConditionCfg::type> {
public:
  const Row* GetWarAwardConditionCfgByID(uint32_t type) const {
    return find(type, __func__, "%s, can not find cfgid = %u type");
  }
};
