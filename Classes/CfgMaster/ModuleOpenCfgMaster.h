/*
 * Finds by module id the row that says when a feature opens; the message for a missing row names
 * the module.
 */
#pragma once
// Which main task opens which feature.

#include "Classes/CfgDescCpp/ModuleOpenCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class ModuleOpenCfgMaster
    : public CCfgKeyMaster<&vo::ModuleOpenCfgSet::moduleopencfg, &vo::ModuleOpenCfg::moduleid> {
public:
  const Row* getModuleOpenCfg(uint32_t module) const {
    return find(module, __func__, "%s, can not find ModuleID = %u !");
  }
};
