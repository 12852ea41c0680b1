#pragma once
// Value and price of each level of the elemental attributes.

#include "Classes/CfgDescCpp/AttrStrengthenCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class AttrStrengthenCfgMaster
    : public CCfgKeyMaster<&vo::AttrStrengthenCfgSet::attrstrengthencfg,
                           &vo::AttrStrengthenCfg::type, &vo::AttrStrengthenCfg::level> {
public:
  const Row* getAttrStrengthenCfgByLevel(uint32_t type, uint32_t level) const {
    return find({type, level}, __func__, "%s, can not find cfgid = %u_%u !");
  }
  // For a level that may well be above the top, which has no row.
  const Row* peekLevel(uint32_t type, uint32_t level) const { return peek({type, level}); }

private:
  const char* repeatedKeyLine() const override { return "%s, cfgid = %u_%u is dup cfg id !"; }
};
