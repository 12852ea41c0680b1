#pragma once
// Scores, which no feature uses yet.

#include "Classes/CfgDescCpp/ScoreCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CScoreCfgMaster : public CCfgKeyMaster<&vo::ScoreCfgSet::scorecfg, &vo::ScoreCfg::id> {
public:
  const Row* GetScoreCfgByID(uint32_t id) const { return find(id, __func__); }
};
