/*
 * Lays cells over the ground and counts how many blocks lie on each. A block is remembered with
 * its rectangle, so that freeing it takes back the counts it added, wherever its owner is by then.
 * Walking tests and the path search read the same counts through view(), so a change shows in the
 * next question. A grid whose sizes do not fit stays without cells, and counting then does
 * nothing.
 */
#include "Classes/basic/map/BlockGrid.h"

#include <algorithm>
#include <cmath>

using namespace eng;

namespace {

constexpr float kMostCells = 1 << 20;
constexpr float kFarthest = 1e9f;  // still an int

int cellOf(float place, int cellSize) {
  // Written as a negation so that NaN gives 0 too. With cells of 32, 70 gives 2 and -5 gives 0.
  // The value is cut before the cast, because casting a float beyond int's range is undefined.
  if (cellSize <= 0 || !(place > 0)) return 0;
  return static_cast<int>(std::min(place, kFarthest)) / cellSize;
}

// Whether the way's last point lies on a straight line between the one before and the next.
bool continuesRun(const std::vector<Point>& way, Point next) {
  if (way.size() < 2) return false;
  const Point last = way.back();
  const Point before = way[way.size() - 2];
  // Comparing floats exactly will do, since gridToXY gives the same number for the same column or
  // row.
  return (before.x == last.x && last.x == next.x) || (before.y == last.y && last.y == next.y);
}

}  // namespace

BlockGrid::BlockGrid(Size ground, int cellWidth, int cellHeight) {
  if (cellWidth <= 0 || cellHeight <= 0) return;
  const float columns = std::ceil(ground.width / static_cast<float>(cellWidth));
  const float rows = std::ceil(ground.height / static_cast<float>(cellHeight));
  // The product is tested as a float, before the casts, so the int product below cannot overflow.
  // A ground of 1000 by 300 with cells of 40 by 40 makes 25 by 8.
  if (columns < 1 || rows < 1 || columns * rows > kMostCells) return;
  m_ground = ground;
  m_cellWidth = cellWidth;
  m_cellHeight = cellHeight;
  m_columns = static_cast<int>(columns);
  m_rows = static_cast<int>(rows);
  m_blockers.resize(static_cast<size_t>(m_columns * m_rows));
}

GridCell BlockGrid::xyToGrid(Point point) const {
  return {cellOf(point.x, m_cellWidth), cellOf(point.y, m_cellHeight)};
}

Point BlockGrid::gridToXY(GridCell cell) const {
  // Whole numbers throughout: cell 2 at a width of 25 has its middle at 50 + 12 = 62.
  const int x = cell.x * m_cellWidth + m_cellWidth / 2;
  const int y = cell.y * m_cellHeight + m_cellHeight / 2;
  return {static_cast<float>(x), static_cast<float>(y)};
}

GridCell BlockGrid::nearestCell(Point point) const {
  const GridCell cell = xyToGrid(point);
  // The inner max gives 0 for a grid without cells, where the last column would be -1.
  return {std::min(cell.x, std::max(m_columns - 1, 0)), std::min(cell.y, std::max(m_rows - 1, 0))};
}

// The ground's upper edge belongs to its last row: who walks up is stopped right there.
GridCell BlockGrid::groundCell(Point point) const {
  // On a ground 320 high with rows of 40, y = 320 reckons to row 8 but is answered as row 7; y =
  // 321 stays in row 8, off the grid.
  return {xyToGrid(point).x, (point.y <= m_ground.height ? nearestCell(point) : xyToGrid(point)).y};
}

void BlockGrid::count(const Rect& rect, int change) {
  if (m_blockers.empty()) return;
  const GridCell low = xyToGrid({std::abs(rect.x), std::abs(rect.y)});
  // The far edge counts as well: a rectangle from 40 to 80 over cells of 40 takes cells 1 and 2.
  // One that lies wholly past the last cell leaves low above high, and nothing is counted.
  const GridCell high = nearestCell({rect.right(), rect.top()});
  for (int y = low.y; y <= high.y; ++y) {
    for (int x = low.x; x <= high.x; ++x) m_blockers[view().XYToNode({x, y})] += change;
  }
}

void BlockGrid::getBlocksInSize(uint64_t blocker, Size size, Point position) {
  removeBlocksInSize(blocker);
  const Rect rect(position - Point{size.width / 2, size.height / 2}, size);
  m_blocks.push_back({blocker, rect});
  count(rect, 1);
}

void BlockGrid::removeBlocksInSize(uint64_t blocker) {
  const auto block = std::ranges::find(m_blocks, blocker, &Block::blocker);
  if (block == m_blocks.end()) return;
  count(block->rect, -1);
  m_blocks.erase(block);
}

void BlockGrid::removeAllBlocks() {
  m_blocks.clear();
  std::ranges::fill(m_blockers, 0);
}

bool BlockGrid::isPointCanWalk(Point point) const { return view().Passable(groundCell(point)); }

std::optional<Rect> BlockGrid::getPointInRect(Point point) const {
  for (const Block& block : m_blocks) {
    if (block.rect.contains(point)) return block.rect;
  }
  return std::nullopt;
}

std::vector<Point> BlockGrid::findWay(Point from, Point to) const {
  std::vector<Point> way;
  // The destination is read by groundCell as in isPointCanWalk, so both judge a point by the same
  // cell.
  for (const GridCell cell : m_finder.FindPath(view(), nearestCell(from), groundCell(to))) {
    const Point next = gridToXY(cell);
    // The run's end moves along: middles at x = 140, 100, 60 and 20 in one row leave just 140 and
    // 20.
    if (continuesRun(way, next)) way.pop_back();
    way.push_back(next);
  }
  return way;
}
