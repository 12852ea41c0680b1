#pragma once
// The offers of the store; the shops take theirs from the server.

#include "Classes/CfgDescCpp/StoreCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class StoreCfgMaster
    : public CCfgKeyMaster<&vo::StoreCfgSet::storecfg, &vo::StoreCfg::type, &vo::StoreCfg::cfgid> {
private:
  const char* repeatedKeyLine() const override { return "%s, type=%u cfgid=%u is dup cfg id !"; }
};
