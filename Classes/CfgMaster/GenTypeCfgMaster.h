/*
 * Finds a row by its type, which serves as the table's key in place of a separate id.
 */
#pragma once
// The four kinds of gene strengthening.

#include "Classes/CfgDescCpp/GenTypeCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CGenTypeCfgMaster
    : public CCfgKeyMaster<&vo::GenTypeCfgSet::gentypecfg, &vo::GenTypeCfg::type> {
public:
  const Row* GetCfgByType(uint32_t type) const {
    return find(type, __func__, "%s, can not find cfgid = %u type");
  }
};
