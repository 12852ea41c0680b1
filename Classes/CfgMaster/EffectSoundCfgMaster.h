#pragma once
// Which sound goes with which effect. No feature uses it yet.

#include <string_view>

#include "Classes/CfgDescCpp/EffectSoundCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CEffectSoundCfgMaster
    : public CCfgKeyMaster<&vo::EffectSoundCfgSet::effsoundcfg, &vo::EffectSoundCfg::effectid> {
private:
  // An effect has one row only, also by its name.
  int SetCfg() override {
    CCfgKeyMaster::SetCfg();
    const auto repeated = CfgIndex<std::string_view>().build(
        rows().size(), [this](int i) { return std::string_view(rows()[i].effecturl()); });
    if (repeated) cfgError(kRepeatedKey, "SetCfg", rows()[*repeated].effectid());
    return repeated ? -1 : 0;
  }
};
