#pragma once
// The cells "cell_0", "cell_1" and so on of a tab, which show what a level-up or an advance uses
// up, and let it fly away when it is done.

#include <vector>

#include "Classes/basic/widget/IconCell.h"
#include "Classes/rules/Growth.h"
#include "engine/armature/Armature.h"

class MaterialCells : public eng::Object {
public:
  void bind(BaseLayout& tab, size_t count);
  size_t size() const { return m_cells.size(); }
  eng::ui::Image& frame(size_t cell) const { return *m_cells[cell].frame; }
  const IconCell& thing(size_t cell) const { return *m_cells[cell].icon; }

  void showThing(size_t cell, uint32_t thingType, uint32_t cfgID);
  // "owned/needed", in red while that is too little.
  void showNeed(size_t cell, const rules::Need& need, uint64_t owned);
  // With a plus, or bare.
  void showEmpty(size_t cell, bool invites);
  void hide(size_t cell);
  // For a thing that takes two cells: it moves between them.
  void coverByPrevious(size_t cell);
  // Lets those that are shown stand side by side, in the middle of their row.
  void closeRanks();

  // The handler is called when the last has gone; at once when there was nothing.
  void flyAway(eng::Handler<> onGone);
  bool isFlying() const;
  void stopFlying();

private:
  struct Cell {
    eng::Ref<eng::ui::Image> frame;
    eng::Ref<eng::ui::Image> plus;
    eng::Ref<IconCell> icon;
    eng::Ref<eng::ui::Label> count;
    eng::Ref<eng::Armature> effect;
    eng::Point place;  // as the layout has it
  };

  void landed(size_t cell);

  std::vector<Cell> m_cells;
  float m_middle = 0;
  eng::Handler<> m_onGone;
};
