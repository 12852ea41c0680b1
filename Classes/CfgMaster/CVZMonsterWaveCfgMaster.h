#pragma once
// The waves of the common defence.

#include "Classes/CfgDescCpp/CVZMonsterWaveCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

// The server counts waves from 0, the table from 1; the lookup takes the server's count.
class CVZMonsterWaveCfgMaster : public CCfgKeyMaster<&vo::CVZMonsterWaveCfgSet::monsterwavecfg,
                                                     &vo::CVZMonsterWaveCfg::wave> {
public:
  const Row* GetCfgByWave(int wave) const {
    return find(static_cast<uint32_t>(wave) + 1, __func__, "%s, can not find wave = %u");
  }

private:
  const char* repeatedKeyLine() const override { return "%s, wave = %u is dup cfg id !"; }
};
