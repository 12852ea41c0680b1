#pragma once
// The waves of the common defence.

#include "Classes/CfgDescCpp/CVZMonsterWaveCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

// GetCfgByWave(n) finds the row with Wave n + 1. The first wave is the row with Wave 2: see
// rules/Defence.cpp.
class CVZMonsterWaveCfgMaster : public CCfgKeyMaster<&vo::CVZMonsterWaveCfgSet::monsterwavecfg,
                                                     &vo::CVZMonsterWaveCfg::wave> {
public:
  const Row* GetCfgByWave(int wave) const {
    return find(static_cast<uint32_t>(wave) + 1, __func__, "%s, can not find wave = %u");
  }

private:
  const char* repeatedKeyLine() const override { return "%s, wave = %u is dup cfg id !"; }
};
