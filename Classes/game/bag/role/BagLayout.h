#pragma once
// The bag on the role screen: a grid of all that is in it, or of one kind. A tap on a cell opens
// the panel of its thing.

#include <vector>

#include "Classes/basic/panel/LayoutPart.h"
#include "Classes/basic/panel/TabRow.h"
#include "Classes/game/bag/role/BagCell.h"

class BagLayout : public LayoutPart {
public:
  enum Tab { ALL, EQUIPMENT, MATERIALS };

  void updateUI();
  void gotoTabPage(Tab tab) { m_tabs.choose(tab); }
  // The last cell with a piece of equipment; null when there is none.
  BagCell* getGuideBagCell() const;

private:
  void updateCells();
  void resizeGrid(float height);
  bool belongsToTab(const vmsg::CSBagCellInfo& cell) const;
  BagCell& cellAt(size_t index);
  void openThing(BagCell& cell);

  TabRow m_tabs{*this,
                {"all_btn", "equip_tab_btn", "item_tab_btn"},
                {this, &BagLayout::updateCells},
                TabRow::Titles::LARGE};
  Child<eng::ui::ScrollView> m_grid{*this, "bag_scroll"};
  Child<eng::ui::Layout> m_pattern{*this, "bag_cell_layout"};
  std::vector<eng::Ref<BagCell>> m_cells;  // the first ones are in the grid; the others wait
  size_t m_shown = 0;
};
