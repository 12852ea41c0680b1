#pragma once
// The guides that lead a new player through the screens.

#include "Classes/CfgDescCpp/GuideCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class GuideCfgMaster : public CCfgKeyMaster<&vo::GuideCfgSet::guidecfg, &vo::GuideCfg::guideid> {
public:
  const Row* getGuideCfg(uint32_t id) const { return find(id, __func__, kNoSuchRow); }
  bool isValid(uint32_t id) const { return peek(id) != nullptr; }
};
