#pragma once
// The cards that can be drawn after a stage, which no feature uses yet.

#include "Classes/CfgDescCpp/CardCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CCardCfgMaster : public CCfgKeyMaster<&vo::CardCfgSet::cardcfg, &vo::CardCfg::cardid> {
public:
  const Row* GetCardCfgByID(uint32_t id) const { return find(id, __func__); }
};
