/*
 * Shows a long list with nodes only for the rows that cross the view. reload() stacks the sizes
 * the source gives into m_rows; after that, scrolling leads to showRowsInSight(), which retires
 * the cells that left and fetches those that came. Row tops count down from the first row,
 * positions in the container up from its lower left corner, so the container's height converts
 * between them.
 */
#include "engine/ui/TableView.h"

#include <algorithm>

namespace eng::ui {

TableView::TableView(TableSource& source, Size size)
    : m_source(source), m_view(make<ScrollView>()) {
  m_view->onScroll({this, &TableView::showRowsInSight});
  Node::add(m_view);
  TableView::setSize(size);
}

void TableView::setSize(Size size) {
  Node::setSize(size);
  m_view->setSize(size);
  showRowsInSight();
}

// --- Rows

void TableView::reload() {
  for (Row& row : m_rows) retireCell(row);
  m_rows.clear();
  // The old range must go with the old rows: showRowsInSight() indexes m_rows with it, and the new
  // list may be shorter.
  m_firstInSight = m_endOfSight = 0;

  float height = 0;
  const size_t count = m_source.cellCount(*this);
  for (size_t i = 0; i < count; ++i) {
    const Size size = m_source.cellSize(*this, i);
    m_rows.push_back({height, size, nullptr});
    height += size.height;
  }
  m_view->setInnerSize({0, height});
  showRowsInSight();
}

// Takes the row before the first that begins further down: with tops 0, 40 and 100, 50 gives row
// 1. Past the end it gives the last row, and for an empty list 0, which is no valid index.
size_t TableView::rowAt(float fromTop) const {
  const auto after =
      std::upper_bound(m_rows.begin(), m_rows.end(), fromTop,
                       [](float wanted, const Row& row) { return wanted < row.top; });
  return after == m_rows.begin() ? 0 : static_cast<size_t>(after - m_rows.begin()) - 1;
}

void TableView::showRowsInSight() {
  if (m_rows.empty()) return;
  // With a container 1000 high and a view of 200, offset -800 gives 0 and offset 0 gives 800.
  const float top = offset().y + m_view->inner().size().height - size().height;
  const size_t first = rowAt(top);
  const size_t end = rowAt(top + size().height) + 1;
  // Retiring comes first, so that the rows coming in can re-use these cells.
  for (size_t i = m_firstInSight; i < m_endOfSight; ++i) {
    if (i < first || i >= end) retireCell(m_rows[i]);
  }
  m_firstInSight = first;
  m_endOfSight = end;
  for (size_t i = first; i < end; ++i) showCell(i);
}

void TableView::showCell(size_t index) {
  if (m_rows[index].cell) return;
  Ref<Node> retired;
  if (!m_retired.empty()) {
    retired = std::move(m_retired.back());
    m_retired.pop_back();
  }
  const Ref<Node> cell = m_source.cell(*this, index, retired);
  if (!cell) return;
  Row& row = m_rows[index];
  row.cell = cell;
  const Point corner{0, m_view->inner().size().height - row.top - row.size.height};
  cell->setPosition(corner + Point{cell->size().width * cell->anchor().x,
                                   cell->size().height * cell->anchor().y});
  m_view->add(cell);
}

void TableView::retireCell(Row& row) {
  if (!row.cell) return;
  m_view->remove(row.cell);
  m_retired.push_back(std::move(row.cell));
}

void TableView::updateCell(size_t row) {
  if (!cellAt(row)) return;
  // The cell lands at the back of the pool, where showCell() takes it: the source is offered the
  // same one again.
  retireCell(m_rows[row]);
  showCell(row);
}

void TableView::scrollToRow(size_t row) {
  if (row >= m_rows.size()) return;
  setOffset({0, size().height - m_view->inner().size().height + m_rows[row].top});
}

Node* TableView::cellAt(size_t row) const {
  return row < m_rows.size() ? m_rows[row].cell.get() : nullptr;
}

// --- Touch

void TableView::touched(TouchPhase phase, const Touch& touch) {
  const Keep self(this);
  // Asked before the view hears of the end, which may clear it.
  const bool taps = phase == TouchPhase::Ended && !m_view->isDragging();
  m_view->touched(phase, touch);
  if (!taps || !self.alive()) return;
  const Point place = m_view->inner().toLocal(touch.current);
  const float fromTop = m_view->inner().size().height - place.y;
  const size_t row = rowAt(fromTop);
  const Ref<Node> cell = cellAt(row);
  // Below the last row there is nothing to touch.
  if (cell && fromTop < m_rows[row].top + m_rows[row].size.height)
    m_onCellTouched(*this, *cell, row);
}

}  // namespace eng::ui
