/*
 * Finds a gift package's row by its id and adds no message text of its own.
 */
#pragma once
// What is in the gift packages.

#include "Classes/CfgDescCpp/PackageCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CPackageCfgMaster
    : public CCfgKeyMaster<&vo::PackageCfgSet::packagecfg, &vo::PackageCfg::packageid> {
public:
  const Row* GetPackageCfgByID(uint32_t id) const { return find(id, __func__); }
};
