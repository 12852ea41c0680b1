/*
 * Keeps the server's bag and sums its items by id when a bag arrives, so that a count needs no
 * walk over the cells.
 */
#include "Classes/game/bag/BagObj.h"

void BagObj::replace(const vmsg::CSBagInfo& bag) {
  m_bag = bag;
  m_itemCounts.clear();
  for (const vmsg::CSBagCellInfo& cell : m_bag.celllst()) {
    // One item may fill several cells: 99 in one and 5 in another count as 104.
    if (cell.has_iteminfo()) m_itemCounts[cell.iteminfo().itemcfgid()] += cell.iteminfo().itemcnt();
  }
}

uint32_t BagObj::itemCount(uint32_t item) const {
  const auto found = m_itemCounts.find(item);
  return found == m_itemCounts.end() ? 0 : found->second;
}
