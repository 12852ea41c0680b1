#pragma once
// The ground of a map in cells, and who blocks which of them. Fighters ask whether they may stand
// on a point, and for a way around what is in between. Points are those of the foreground: from the
// map's lower left corner. Every change holds at once.

#include <cstdint>
#include <optional>
#include <vector>

#include "Classes/basic/map/QPathFinder.h"
#include "engine/base/Types.h"

class BlockGrid {
public:
  BlockGrid() = default;
  // Has no cells when a size is 0, or when they would be too many.
  BlockGrid(eng::Size ground, int cellWidth, int cellHeight);

  int columns() const { return m_columns; }
  int rows() const { return m_rows; }
  // Left of the grid and below it lie its first column and row; to the right and above it goes on.
  GridCell xyToGrid(eng::Point point) const;
  // The cell's middle.
  eng::Point gridToXY(GridCell cell) const;
  // The cell of the grid that is nearest to the point.
  GridCell nearestCell(eng::Point point) const;
  // That cell's middle.
  eng::Point checkXYInWalkable(eng::Point point) const { return gridToXY(nearestCell(point)); }

  // Blocks the cells under a rectangle around the position. The blocker is any number that tells it
  // from the others, such as its Object::id(); what it has blocked before is freed.
  void getBlocksInSize(uint64_t blocker, eng::Size size, eng::Point position);
  // Frees what that one has blocked, wherever it stands now, unless others block it as well.
  void removeBlocksInSize(uint64_t blocker);
  void removeAllBlocks();

  bool isPointCanWalk(eng::Point point) const;
  // The oldest block around the point.
  std::optional<eng::Rect> getPointInRect(eng::Point point) const;

  // The points to walk, from the destination back to the first step: middles of cells, and of a
  // straight run only its ends. Empty when there is no way, or both lie in one cell.
  std::vector<eng::Point> findWay(eng::Point from, eng::Point to) const;

private:
  struct Block {
    uint64_t blocker;
    eng::Rect rect;
  };

  GridView view() const { return {m_columns, m_rows, m_blockers}; }
  GridCell groundCell(eng::Point point) const;
  void count(const eng::Rect& rect, int change);

  eng::Size m_ground;
  int m_cellWidth = 0;
  int m_cellHeight = 0;
  int m_columns = 0;
  int m_rows = 0;
  std::vector<int> m_blockers;  // how many stand on each cell
  std::vector<Block> m_blocks;
  mutable QPathFinder m_finder;
};
