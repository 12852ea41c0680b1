/*
 * Sizes the box for a number of cells in reset, then lets addCell scale each new cell down to its
 * place and centre it there.
 */
#include "Classes/game/endless/view/HBox.h"

#include <algorithm>

using namespace eng;

namespace {

// Gaps lie between places only: 3 places of 100 with a gap of 10 span 320. None would give -10,
// hence the 0.
float spanOf(size_t places, float place, float gap) {
  return std::max(static_cast<float>(places) * (place + gap) - gap, 0.f);
}

}  // namespace

HBox::HBox(Size place, unsigned perRow, Size gap)
    : m_place(place), m_perRow(std::max(perRow, 1u)), m_gap(gap) {}

void HBox::reset(size_t cells) {
  removeAll();
  const size_t rows = (cells + m_perRow - 1) / m_perRow;
  setSize({spanOf(std::min(cells, m_perRow), m_place.width, m_gap.width),
           spanOf(rows, m_place.height, m_gap.height)});
}

void HBox::addCell(Node* cell) {
  add(cell);
  const Size own = cell->size();
  cell->setScale(std::min(
      {1.f, m_place.width / std::max(own.width, 1.f), m_place.height / std::max(own.height, 1.f)}));
  cell->setPosition(getLastItemPoint() - cell->localRect().middle() * cell->scale());
}

// Needs a cell, so addCell adds first. With 3 per row, the fifth has last = 4: second row, second
// place.
Point HBox::getLastItemPoint() const {
  const size_t last = cellCount() - 1;
  return {spanOf(last % m_perRow + 1, m_place.width, m_gap.width) - m_place.width / 2,
          size().height - spanOf(last / m_perRow + 1, m_place.height, m_gap.height) +
              m_place.height / 2};
}
