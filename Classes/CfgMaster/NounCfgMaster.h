#pragma once
// The game's words and short labels.

#include <string>

#include "Classes/CfgDescCpp/NounCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CNounCfgMaster : public CCfgKeyMaster<&vo::NounCfgSet::nouncfg, &vo::NounCfg::key> {
public:
  // Empty for an id that is not there.
  std::string GetStr(int id) const {
    const Row* const row = peek(static_cast<uint32_t>(id));
    return row ? row->value() : std::string();
  }
};
