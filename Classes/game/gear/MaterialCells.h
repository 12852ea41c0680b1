#pragma once
// The cells "cell_0", "cell_1" and so on of a tab, which show what it uses up, and let that fly
// away when it is done.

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

  void showThing(size_t cell, uint32_t thingType, uint32_t cfgID, uint32_t count = 1);
  // "owned/needed", in red while that is too little.
  void showNeed(size_t cell, const rules::Need& need, uint64_t owned);
  // With a plus that invites the player to choose, or bare.
  void showEmpty(size_t cell, bool invites);
  void hide(size_t cell);

  // The handler is called when the last has gone; at once when there was nothing.
  void flyAway(eng::Handler<> onGone, const char* movementOfWeapons = "fly");
  bool isFlying() const;
  void stopFlying();

private:
  struct Cell {
    eng::Ref<eng::ui::Image> frame;
    eng::Ref<eng::ui::Image> plus;
    eng::Ref<IconCell> icon;
    eng::Ref<eng::Armature> effect;
  };

  void landed(size_t cell);

  std::vector<Cell> m_cells;
  eng::Handler<> m_onGone;
};
