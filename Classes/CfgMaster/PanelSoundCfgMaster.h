#pragma once
// The sounds that panels make when they open and close.

#include <string>

#include "Classes/CfgDescCpp/PanelSoundCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CPanelSoundCfgMaster
    : public CCfgKeyMaster<&vo::PanelSoundCfgSet::panelsoundcfg, &vo::PanelSoundCfg::id> {
public:
  const Row* GetPanelSoundCfgByID(uint32_t id) const { return find(id, __func__); }

  // Empty for a panel without sounds.
  std::string getPanelOpenSound(uint32_t id) const {
    const Row* const row = find(id, __func__, "%s, invalid type %u");
    return row ? row->opensound() : std::string();
  }
  std::string getPanelCloseSound(uint32_t id) const {
    const Row* const row = find(id, __func__, "%s, invalid type %u");
    return row ? row->closesound() : std::string();
  }
};
