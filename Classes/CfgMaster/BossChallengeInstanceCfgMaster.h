#pragma once
// The boss challenges: what reviving and sending a substitute cost.

#include "Classes/CfgDescCpp/BossChallengeInstanceCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CBossChallengeInstanceCfgMaster
    : public CCfgKeyMaster<&vo::BossChallengeCfgSet::bosschallengecfgset,
                           &vo::BossChallengeCfg::challengetype> {
public:
  const Row* GetBossChallengeCfgByType(uint32_t type) const {
    return find(type, __func__, "%s, can not find boss war cfg by type = %u item");
  }
};
