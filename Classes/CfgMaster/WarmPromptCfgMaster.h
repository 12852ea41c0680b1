#pragma once
// The tips on the loading screen.

#include "Classes/CfgDescCpp/WarmPromptCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class WarmPromptCfgMaster
    : public CCfgKeyMaster<&vo::WarmPromptCfgSet::warmpromptcfg, &vo::WarmPromptCfg::id> {
private:
  const char* repeatedKeyLine() const override { return "%s, The key is already exist! ID=%u"; }
};
