#pragma once
// All items that the player holds by count.

#include <vector>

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

  // The ids of all items of a type.
  std::vector<int> GetItemsByType(uint32_t type) const {
    std::vector<int> ids;
    for (const Row& row : rows()) {
      if (row.itemtype() == type) ids.push_back(static_cast<int>(row.itemid()));
    }
    if (ids.empty()) cfgWarning("%s, can not find items by type = %u", __func__, type);
    return ids;
  }

private:
  static constexpr uint32_t kMaterialType = 1;
};
