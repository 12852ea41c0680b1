#pragma once
// The waves of the common defence.

#include "Classes/CfgDescCpp/CVZMonsterWaveCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

// The lookups take n for the row with Wave n + 1. The first wave is the row with Wave 2: see
// rules/Defence.cpp.
class CVZMonsterWaveCfgMaster : public CCfgKeyMaster<&vo::CVZMonsterWaveCfgSet::monsterwavecfg,
                                                     &vo::CVZMonsterWaveCfg::wave> {
public:
  const Row* GetCfgByWave(int wave) const {
    return find(keyOf(wave), __func__, "%s, can not find wave = %u");
  }

  // The look of the wave's monsters, or null.
  const char* GetAvatar(int wave) const {
    const Row* const row = peek(keyOf(wave));
    return row ? row->monsteravatar().c_str() : nullptr;
  }

  // A walking speed by chance. The fight needs the same one on every screen, and reckons its own.
  int getRandSpeed(int wave) const {
    constexpr int kUsualSpeed = 80;
    const Row* const row = peek(keyOf(wave));
    if (!row) return kUsualSpeed;
    return CVLib::CRandom::GetRandAbove(static_cast<int>(row->minspeed()),
                                        static_cast<int>(row->maxspeed()));
  }

private:
  static uint32_t keyOf(int wave) { return static_cast<uint32_t>(wave) + 1; }
  const char* repeatedKeyLine() const override { return "%s, wave = %u is dup cfg id !"; }
};
