/*
 * Finds sounds by effect id through the base and by url through a second index, which SetCfg
 * builds and Clear empties.
 */
#pragma once
// Which sound goes with which effect. No feature uses it yet.

#include <string>
#include <string_view>

#include "Classes/CfgDescCpp/EffectSoundCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CEffectSoundCfgMaster
    : public CCfgKeyMaster<&vo::EffectSoundCfgSet::effsoundcfg, &vo::EffectSoundCfg::effectid> {
public:
  const Row* GetSoundCfgByID(uint32_t effect) const { return find(effect, __func__); }

  const Row* GetSoundCfgBySkillUrl(const std::string& url) const {
    if (const auto position = m_byUrl.find(url)) return rowAt(*position);
    cfgError("%s, can not find name = %s item", __func__, url);
    return nullptr;
  }

private:
  int SetCfg() override {
    CCfgKeyMaster::SetCfg();
    // The index holds views into the rows' own strings, so it must not be used once those rows are
    // gone. A url that occurs twice is logged and makes the load return -1.
    const auto repeated = m_byUrl.build(
        rows().size(), [this](int i) { return std::string_view(rows()[i].effecturl()); });
    if (repeated) cfgError(kRepeatedKey, "SetCfg", rows()[*repeated].effectid());
    return repeated ? -1 : 0;
  }
  void Clear() override {
    CCfgKeyMaster::Clear();
    m_byUrl.clear();
  }

  CfgIndex<std::string_view> m_byUrl;
};
