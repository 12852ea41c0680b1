#pragma once
// The bag as the server last told it, with its counts at hand: rows and fights ask for them often.

#include <unordered_map>

#include "Classes/ProtoDescCpp/CSBagMsg.pb.h"

class BagObj {
public:
  void replace(const vmsg::CSBagInfo& bag);
  const vmsg::CSBagInfo& info() const { return m_bag; }

  uint32_t itemCount(uint32_t item) const;
  void setItemCount(uint32_t item, uint32_t count) { m_itemCounts[item] = count; }

private:
  vmsg::CSBagInfo m_bag;
  std::unordered_map<uint32_t, uint32_t> m_itemCounts;
};

// A cell holds equipment when it has that record and no item's.
inline bool holdsEquipment(const vmsg::CSBagCellInfo& cell) {
  return cell.has_equipinfo() && !cell.has_iteminfo();
}
