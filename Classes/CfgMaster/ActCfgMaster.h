/*
 * Rows are keyed by type, which GetActCfgByType passes to find with its own name and message.
 */
#pragma once
// The activities of the activity panel.

#include "Classes/CfgDescCpp/ActCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CActCfgMaster : public CCfgKeyMaster<&vo::ActCfgSet::actcfg, &vo::ActCfg::type> {
public:
  const Row* GetActCfgByType(uint32_t type) const {
    return find(type, __func__, "%s, can not find cfgid = %u type");
  }
};
