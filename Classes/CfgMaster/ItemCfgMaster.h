#pragma once
// All items that the player holds by count.

#include "Classes/CfgDescCpp/ItemCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CItemCfgMaster : public CCfgKeyMaster<&vo::ItemCfgSet::itemcfg, &vo::ItemCfg::itemid> {
public:
  static bool isMaterial(const Row& item) { return item.itemtype() == kMaterialType; }

  const Row* GetItemCfgByID(uint32_t id) const { return findOrWarn(id, __func__); }

  const char* GetItemIcon(uint32_t id) const {
    const Row* const row = findOrWarn(id, __func__);
    return row ? row->itemicon().c_str() : "default";
  }

private:
  static constexpr uint32_t kMaterialType = 1;
};
