/*
 * An A* search. Solve() spreads from the start until the end is the cheapest open node, leaving a
 * parent in each node it reaches, and FindPath() follows the parents back. The nodes and the heap
 * are shared by all searches of one finder, so only one may run at a time.
 */
#include "Classes/basic/map/QPathFinder.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace {

struct Step {
  int dx;
  int dy;
  float cost;
};

// A diagonal step may pass between two blocked cells.
constexpr Step kSteps[] = {{1, 0, 1},  {1, 1, 1.41f},   {0, 1, 1},  {-1, 1, 1.41f},
                           {-1, 0, 1}, {-1, -1, 1.41f}, {0, -1, 1}, {1, -1, 1.41f}};

float LeastCostEstimate(GridCell a, GridCell b) {
  const double dx = a.x - b.x;
  const double dy = a.y - b.y;
  return static_cast<float>(std::sqrt(dx * dx + dy * dy));
}

}  // namespace

std::vector<GridCell> QPathFinder::FindPath(const GridView& grid, GridCell start, GridCell end) {
  std::vector<GridCell> path;
  if (!grid.has(start) || !grid.Passable(end) || !Solve(grid, start, end)) return path;
  // The start is the stop mark and is not added, so a start that equals the end gives an empty
  // path.
  for (int node = grid.XYToNode(end); node != grid.XYToNode(start); node = m_nodes[node].parent)
    path.push_back(grid.NodeToXY(node));
  return path;
}

bool QPathFinder::Solve(const GridView& grid, GridCell start, GridCell end) {
  m_nodes.resize(grid.blockers.size());
  m_open.clear();
  // Makes all nodes of former searches stale without clearing them; new nodes carry 0, which no
  // search uses.
  ++m_search;
  int arrivals = 0;
  // A node that is reached again at a lower cost stands twice in the heap; the dearer one finds it
  // closed.
  const auto reach = [&](GridCell cell, int parent, float cost) {
    PathNode& node = m_nodes[grid.XYToNode(cell)];
    if (node.search == m_search && (node.closed || node.costFromStart <= cost)) return;
    node = {m_search, cost, parent, false};
    m_open.push_back({cost + LeastCostEstimate(cell, end), arrivals++, grid.XYToNode(cell)});
    std::push_heap(m_open.begin(), m_open.end(), std::greater());
  };

  // reach() does not ask whether a cell is passable, which is why the start may be blocked.
  reach(start, 0, 0);
  while (!m_open.empty()) {
    std::pop_heap(m_open.begin(), m_open.end(), std::greater());
    const int current = m_open.back().node;
    m_open.pop_back();
    const GridCell cell = grid.NodeToXY(current);
    // Tested here and not on reaching the cell, because a cheaper way to it may still turn up
    // until then.
    if (cell == end) return true;
    if (m_nodes[current].closed) continue;
    m_nodes[current].closed = true;
    for (const Step& step : kSteps) {
      const GridCell next{cell.x + step.dx, cell.y + step.dy};
      if (grid.Passable(next)) reach(next, current, m_nodes[current].costFromStart + step.cost);
    }
  }
  return false;
}
