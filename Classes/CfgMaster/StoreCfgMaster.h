#pragma once
// The offers of the store; the shops take theirs from the server.

#include "Classes/CfgDescCpp/StoreCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class StoreCfgMaster
    : public CCfgKeyMaster<&vo::StoreCfgSet::storecfg, &vo::StoreCfg::type, &vo::StoreCfg::cfgid> {
public:
  const Row* getStoreCfg(uint32_t type, uint32_t id) const {
    return find({type, id}, __func__, "%s, can not find cfg type=%u cfgid=%u !");
  }

private:
  const char* repeatedKeyLine() const override { return "%s, type=%u cfgid=%u is dup cfg id !"; }
};
