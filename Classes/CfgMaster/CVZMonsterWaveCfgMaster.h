#pragma once
// The waves of the common defence.

#include "Classes/CfgDescCpp/CVZMonsterWaveCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

// The server counts waves from 0, the table from 1; the operations take the server's count.
class CVZMonsterWaveCfgMaster : public CCfgKeyMaster<&vo::CVZMonsterWaveCfgSet::monsterwavecfg,
                                                     &vo::CVZMonsterWaveCfg::wave> {
public:
  const Row* GetCfgByWave(int wave) const {
    return find(static_cast<uint32_t>(wave) + 1, __func__, "%s, can not find wave = %u");
  }

  // The look of the wave's monsters, or null.
  const char* GetAvatar(int wave) const {
    const Row* const row = peek(static_cast<uint32_t>(wave) + 1);
    return row ? row->monsteravatar().c_str() : nullptr;
  }

  // The walking speed that a new monster of the wave draws.
  int getRandSpeed(int wave) const {
    constexpr int kUsualSpeed = 80;
    const Row* const row = peek(static_cast<uint32_t>(wave) + 1);
    if (!row) return kUsualSpeed;
    return CVLib::CRandom::GetRandAbove(static_cast<int>(row->minspeed()),
                                        static_cast<int>(row->maxspeed()));
  }

private:
  const char* repeatedKeyLine() const override { return "%s, wave = %u is dup cfg id !"; }
};
