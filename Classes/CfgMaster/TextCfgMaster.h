#pragma once
// The game's sentences. Some have places to fill, such as %d.

#include "Classes/CfgDescCpp/TextCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CTextCfgMaster : public CCfgKeyMaster<&vo::TextCfgSet::textcfg, &vo::TextCfg::key> {
public:
  // Empty for an id that is not there. Good until the table is loaded again.
  const char* GetCstr(int id) const {
    const Row* const row = peek(static_cast<uint32_t>(id));
    return row ? row->value().c_str() : "";
  }
};
