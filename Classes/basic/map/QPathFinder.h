#pragma once
// Finds the cheapest way from cell to cell of a grid, in eight directions. It keeps its nodes from
// one search to the next, but nothing that it has learnt of the grid: that may change at any time.

#include <cstdint>
#include <span>
#include <vector>

struct GridCell {
  int x = 0;
  int y = 0;
  bool operator==(const GridCell&) const = default;
};

// A grid by what stands on its cells, row after row from the bottom.
struct GridView {
  int columns = 0;
  int rows = 0;
  std::span<const int> blockers;

  bool has(GridCell cell) const {
    return cell.x >= 0 && cell.x < columns && cell.y >= 0 && cell.y < rows;
  }
  int XYToNode(GridCell cell) const { return cell.x + cell.y * columns; }
  GridCell NodeToXY(int node) const { return {node % columns, node / columns}; }
  bool Passable(GridCell cell) const { return has(cell) && blockers[XYToNode(cell)] == 0; }
};

class QPathFinder {
public:
  // The cells from the end back to the first step. Empty when the end is blocked, out of reach or
  // the start itself. The start may be blocked.
  std::vector<GridCell> FindPath(const GridView& grid, GridCell start, GridCell end);

private:
  struct PathNode {
    uint64_t search = 0;  // the values below are of this search
    float costFromStart = 0;
    int parent = 0;
    bool closed = false;
  };
  struct OpenNode {
    float totalCost;
    int arrival;  // decides between equal costs
    int node;
    auto operator<=>(const OpenNode&) const = default;
  };

  bool Solve(const GridView& grid, GridCell start, GridCell end);

  std::vector<PathNode> m_nodes;
  std::vector<OpenNode> m_open;  // a heap, the cheapest first
  uint64_t m_search = 0;
};
