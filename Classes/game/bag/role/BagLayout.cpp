/*
 * Lays the things of the chosen tab out in a scrolling grid, four to a row. Both updateUI and a
 * change of tab lead to updateCells, which filters the bag, fills cells from the front of m_cells
 * and places them. Cells are made when first needed and used again afterwards, so m_shown, not the
 * length of m_cells, tells how many are valid.
 */
#include "Classes/game/bag/role/BagLayout.h"

#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/PackageCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/bag/EquipInfoPanel.h"
#include "Classes/game/bag/ItemInfoPanel.h"
#include "Classes/game/bag/PackageInfoPanel.h"
#include "Classes/game/bag/WornEquipment.h"

using namespace eng;

namespace {

constexpr size_t kColumns = 4;
constexpr float kGap = 4;
constexpr float kGlideSeconds = 0.8f;

}  // namespace

void BagLayout::updateUI() {
  const vmsg::CSBagInfo& bag = the<BagControl>().getBagInfo();
  // Counts the whole bag, whatever the tab shows.
  widget<ui::Label>("capacity_txt")
      .setText(std::to_string(bag.celllst_size()) + "/" + std::to_string(bag.capacity()));
  updateCells();
}

bool BagLayout::belongsToTab(const vmsg::CSBagCellInfo& cell) const {
  if (cell.type() == vmsg::THING_EQUIPMENT)
    return m_tabs.chosen() != MATERIALS && cell.has_equipinfo() && rowOf(cell.equipinfo());
  if (cell.type() != vmsg::THING_ITEM || m_tabs.chosen() == EQUIPMENT || !cell.has_iteminfo())
    return false;
  // A thing without a table row is left out, as is equipment above.
  const auto* const row = the<CItemCfgMaster>().GetItemCfgByID(cell.iteminfo().itemcfgid());
  return row && (m_tabs.chosen() != MATERIALS || CItemCfgMaster::isMaterial(*row));
}

void BagLayout::updateCells() {
  m_grid->removeAll();
  m_shown = 0;
  for (const vmsg::CSBagCellInfo& cell : the<BagControl>().getBagInfo().celllst()) {
    // The index grows by one at a time, as cellAt requires.
    if (belongsToTab(cell)) cellAt(m_shown++).setInfo(cell);
  }
  widget<ui::Label>("empty_txt").setVisible(m_shown == 0);

  const Size step{m_pattern->size().width + kGap, m_pattern->size().height + kGap};
  // Rounds up: 9 cells give (9 + 3) / 4 = 3 rows.
  const auto rows = static_cast<float>((m_shown + kColumns - 1) / kColumns);
  const float height = std::max(rows * step.height - kGap, m_grid->size().height);
  resizeGrid(height);
  for (size_t i = 0; i < m_shown; ++i) {
    // Heights count from the bottom: with 3 rows filling the grid, the last lands at 0 and the
    // first at height less one cell.
    m_cells[i]->setPosition(static_cast<float>(i % kColumns) * step.width,
                            height + kGap - static_cast<float>(i / kColumns + 1) * step.height);
    m_grid->add(m_cells[i]);
  }
}

// It glides back to its top from where the player has left it.
void BagLayout::resizeGrid(float height) {
  const Size window = m_grid->size();
  // How far the view is below the top; it must be read before the size changes. With a window of
  // 400 and an inner height of 1000, a position of -500 gives 100.
  const float scrolled = m_grid->innerPosition().y + m_grid->innerSize().height - window.height;
  m_grid->setInnerSize({window.width, height});
  if (scrolled < 1) return m_grid->jumpToTop();
  // Keeps that distance in the new height, but stops at the bottom: 700 gives -200, while 450
  // would give 50 and is held at 0.
  m_grid->setInnerPosition({0, std::min(0.0f, window.height - height + scrolled)});
  m_grid->scrollToTop(kGlideSeconds, true);
}

BagCell& BagLayout::cellAt(size_t index) {
  // Makes at most one cell, so index may not exceed the size of m_cells.
  if (index == m_cells.size()) {
    BagCell& cell = *m_cells.emplace_back(make<BagCell>(*m_pattern));
    cell.setName("bag_cell_" + std::to_string(index));
    whenTapped(cell, &BagLayout::openThing);
  }
  return *m_cells[index];
}

BagCell* BagLayout::getGuideBagCell() const {
  for (size_t i = m_shown; i-- > 0;) {
    if (m_cells[i]->getInfo().type() == vmsg::THING_EQUIPMENT) return m_cells[i];
  }
  return nullptr;
}

void BagLayout::openThing(BagCell& cell) {
  BagControl& bag = the<BagControl>();
  const vmsg::CSBagCellInfo& thing = cell.getInfo();
  if (thing.type() == vmsg::THING_EQUIPMENT) {
    bag.getEquipInfoPanel().open();
    return bag.getEquipInfoPanel().updateInfo(thing.equipinfo(), EquipInfoPanel::IN_BAG);
  }
  const uint32_t item = thing.iteminfo().itemcfgid();
  // An item that is also in the package table opens the panel for packages instead.
  if (the<CPackageCfgMaster>().GetPackageCfgByID(item))
    return bag.getPackageInfoPanel().showPackage(item);
  bag.getItemInfoPanel().open();
  bag.getItemInfoPanel().updateInfo(item, vmsg::THING_ITEM, true, thing.iteminfo().itemcnt(),
                                    thing.index());
}
