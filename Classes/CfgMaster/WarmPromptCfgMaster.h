#pragma once
// The tips on the loading screen.

#include "Classes/CfgDescCpp/WarmPromptCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class WarmPromptCfgMaster
    : public CCfgKeyMaster<&vo::WarmPromptCfgSet::warmpromptcfg, &vo::WarmPromptCfg::id> {
public:
  const Row* getWarmPromptCfg(uint32_t id) const {
    return find(id, __func__, "%s. Not found the cfg! ID=%u");
  }

private:
  const char* repeatedKeyLine() const override { return "%s, The key is already exist! ID=%u"; }
};
