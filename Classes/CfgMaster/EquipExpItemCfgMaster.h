#pragma once
// The items that feed equipment.

#include "Classes/CfgDescCpp/EquipExpItemCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CEquipExpItemCfgMaster : public CCfgKeyMaster<&vo::EquipExpItemCfgSet::equipexpitemcfg,
                                                    &vo::EquipExpItemCfg::itemcfgid> {
public:
  // Null for what equipment does not eat.
  const Row* GetEquipExpItemCfg(uint32_t item) const { return peek(item); }
};
