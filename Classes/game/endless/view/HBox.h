#pragma once
// Lays cells out in rows of equal places, from its top left corner on. A cell that is larger than
// its place is made smaller.

#include "engine/ui/Layout.h"

class HBox : public eng::ui::Layout {
public:
  HBox(eng::Size place, unsigned perRow, eng::Size gap = {});

  // Empties it, and makes it as large as so many cells need.
  void reset(size_t cells);
  // Puts the cell into the middle of the next place.
  void addCell(eng::Node* cell);
  size_t cellCount() const { return children().size(); }

private:
  eng::Point getLastItemPoint() const;

  const eng::Size m_place;
  const size_t m_perRow;
  const eng::Size m_gap;
};
