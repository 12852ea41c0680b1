/*
 * Fills the part that tabs for improving gear have in common: figures before and after, coin price
 * and one cell for each thing used up. A subclass sets m_gear first and then calls showUpgrade()
 * or showNoUpgrade(), since both read it, as does a later tap on a cell.
 */
#include "Classes/game/gear/UpgradeTab.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/tips/TipControl.h"

namespace {

constexpr eng::Size kWeaponCell{188, 100};

}  // namespace

void UpgradeTab::initUI() {
  m_cells.bind(*this, m_style.cells);
  for (size_t i = 0; i < m_cells.size(); ++i)
    whenTapped(m_cells.frame(i), [this, i] { explain(m_cells.thing(i)); });
}

void UpgradeTab::showUpgrade(const rules::Gear& next, const rules::Price& price, uint32_t copies) {
  showComparisons(*this, m_style.comparisons, m_gear, next);
  showCoins(price.coins);
  size_t cell = 0;
  if (copies > 0) {
    // Copies take the first cell and push the items back by one: with copies = 2 and two items,
    // cell 0 holds the copies and cells 1 and 2 the items.
    m_cells.showNeed(cell, {m_gear.kind, m_gear.cfgID, copies}, m_stock.spareCopies(m_gear).size());
    if (m_gear.kind == vmsg::THING_WEAPON) m_cells.frame(cell).setSize(kWeaponCell);
    ++cell;
  }
  for (const rules::Need& need : price.items) {
    // Items beyond the last cell are not shown.
    if (cell < m_cells.size())
      m_cells.showNeed(cell++, need, the<BagControl>().getItemCnt(need.cfgID));
  }
  while (cell < m_cells.size()) m_cells.hide(cell++);
}

void UpgradeTab::showNoUpgrade() {
  for (const Comparison& each : m_style.comparisons) {
    widget<eng::ui::Label>(each.before).setText("0");
    widget<eng::ui::Label>(each.after).setText("0");
  }
  showCoins(0);
  for (size_t i = 0; i < m_cells.size(); ++i) {
    m_cells.showEmpty(i, false);
    // Without an upgrade, equipment keeps its empty cells in view and a weapon hides them.
    m_cells.frame(i).setVisible(m_gear.kind == vmsg::THING_EQUIPMENT);
  }
}

// What never costs coins has no label for them.
void UpgradeTab::showCoins(uint32_t coins) {
  if (auto* const label = find<eng::ui::Label>("coin_txt")) label->setText(std::to_string(coins));
}

void UpgradeTab::explain(const IconCell& thing) {
  if (thing.getType() == 0) return;
  const int count = m_gear.kind == vmsg::THING_WEAPON ? thing.getCnt() : 1;
  the<TipControl>().showItemTipPanel(static_cast<unsigned>(thing.getType()),
                                     static_cast<unsigned>(thing.getCfgID()),
                                     static_cast<unsigned>(count), true);
}
