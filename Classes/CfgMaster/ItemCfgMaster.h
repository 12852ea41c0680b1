/*
 * Answers questions about single items from the row that findOrWarn gives for an id. A caller that
 * asks for a colour, name or icon gets a usable default when there is no such row: 0, an empty
 * string or "default".
 */
#pragma once
// All items that the player holds by count.

#include <vector>

#include "Classes/CfgDescCpp/ItemCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CItemCfgMaster : public CCfgKeyMaster<&vo::ItemCfgSet::itemcfg, &vo::ItemCfg::itemid> {
public:
  static bool isMaterial(const Row& item) { return item.itemtype() == kMaterialType; }

  const Row* GetItemCfgByID(uint32_t id) const { return findOrWarn(id, __func__); }

  // The ids of all items of a type.
  std::vector<uint32_t> GetItemsByType(uint32_t type) const {
    // An unknown type is no failure: the caller gets an empty list after a warning.
    const std::vector<uint32_t> ids = idsWhere(&Row::itemtype, type, &Row::itemid);
    if (ids.empty()) cfgWarning("%s, can not find items by type = %u", __func__, type);
    return ids;
  }

  uint32_t GetItemColor(uint32_t id) const {
    const Row* const row = findOrWarn(id, __func__);
    return row ? row->itemcolor() : 0;
  }
  // The text belongs to the row, so the pointer is good only as long as the row is.
  const char* GetItemName(uint32_t id) const {
    const Row* const row = findOrWarn(id, __func__);
    return row ? row->itemname().c_str() : "";
  }
  const char* GetItemIcon(uint32_t id) const {
    const Row* const row = findOrWarn(id, __func__);
    return row ? row->itemicon().c_str() : "default";
  }

private:
  static constexpr uint32_t kMaterialType = 1;
};
