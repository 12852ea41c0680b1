/*
 * Builds one tappable cell for each thing, or fills ready-made slots, and lines them up. A list
 * places its cells itself; for a plain layout and for slots placeSideBySide() works out scale and
 * positions.
 */
#include "Classes/game/tips/AwardRow.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/IconFrameCell.h"
#include "Classes/game/tips/TipControl.h"

using namespace eng;

namespace {

constexpr float kGap = 20;

// The nodes hang on their middles.
void placeSideBySide(const std::vector<Node*>& nodes, const Rect& area, Align align) {
  // Starting at minus one gap leaves gaps only between nodes: three of width 100 give -20 + 3 *
  // 120 = 340. No nodes give -20, and the function returns before dividing.
  float width = -kGap;
  for (const Node* node : nodes) width += node->size().width + kGap;
  if (width <= 0) return;

  // Shrinks but never enlarges: 340 in an area of 170 gives 0.5.
  const float scale = std::min(1.0f, area.width / width);
  float left = area.x + (area.width - width * scale) * shareBefore(align);
  for (Node* node : nodes) {
    node->setScale(scale);
    node->setPosition(left + node->size().width * scale / 2, area.middle().y);
    left += (node->size().width + kGap) * scale;
  }
}

Ref<IconFrameCell> cellOf(const Thing& thing) {
  const Ref<IconFrameCell> cell = make<IconFrameCell>();
  cell->setInfo(thing.type, thing.cfgID, thing.count);
  cell->setTouchEnabled(true);
  // The thing is captured by value, since the caller's list may be gone when the tap comes.
  cell->onTap(
      [thing] { the<TipControl>().showItemTipPanel(thing.type, thing.cfgID, thing.count, false); });
  return cell;
}

}  // namespace

void AwardRow::show(const Things& things) {
  auto* const list = dynamic_cast<ui::ListView*>(&*m_box);
  m_box->removeAll();
  m_box->setArrangement(ui::Layout::Arrangement::None);
  std::vector<Node*> cells;
  for (const Thing& thing : things) {
    const Ref<IconFrameCell> cell = cellOf(thing);
    cell->setName("cell_" + std::to_string(cells.size()));
    if (list)
      list->addItem(cell);
    else
      m_box->add(cell);
    cells.push_back(cell);
  }
  if (!list) placeSideBySide(cells, m_box->localRect(), m_align);
}

void showInSlots(std::span<ThingSlot> slots, const Things& things, const Rect& area, Align align) {
  std::vector<Node*> filled;
  // Things beyond the last slot are not shown.
  for (size_t i = 0; i < slots.size(); ++i) {
    if (i >= things.size()) {
      slots[i].clear();
      continue;
    }
    slots[i].show(things[i].type, things[i].cfgID, things[i].count);
    filled.push_back(&*slots[i]);
  }
  placeSideBySide(filled, area, align);
}
