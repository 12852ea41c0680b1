#pragma once
// The privileges of VIP players, with a value for each VIP level.

#include "Classes/CfgDescCpp/VIPCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class VIPCfgMaster : public CCfgKeyMaster<&vo::VIPCfgSet::vipcfg, &vo::VIPCfg::vipmoduleid> {
public:
  const Row* getVIPCfg(uint32_t module) const {
    return find(module, __func__, "%s, can not find VIPModuleID = %u !");
  }
};
