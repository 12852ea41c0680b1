/*
 * Corrects a fighter's place by clamping it to an area, by holding him back before a block, or by
 * trying the parts of a step one after another.
 */
#include "Classes/game/fight/rules/Footing.h"

#include <algorithm>

#include "Classes/basic/map/BlockGrid.h"

using namespace eng;

namespace {

float sign(float value) { return value > 0 ? 1.f : value < 0 ? -1.f : 0.f; }

// Along one axis, for a block from low to high.
float stopShort(float place, float velocity, float gap, float low, float high) {
  // With a gap of 20, someone walking right toward a block that begins at 100 is put at 80. An
  // axis without movement, or one on which he is already past the near edge, stays as it is.
  if (velocity > 0 && place < low) return low - gap;
  if (velocity < 0 && place > high) return high + gap;
  return place;
}

}  // namespace

// The lower limit is applied last, so in an area narrower than he is he stands at the left limit;
// std::clamp would be undefined there.
Point keptInside(const Rect& area, Point place, float halfWidth) {
  return {std::max(area.x + halfWidth, std::min(place.x, area.right() - halfWidth)),
          std::max(area.y, std::min(place.y, area.top()))};
}

Point stoppedByBlocks(const BlockGrid& grid, Size cell, Point place, Point velocity) {
  const Point ahead = place + Point{sign(velocity.x) * cell.width, sign(velocity.y) * cell.height};
  const std::optional<Rect> block = grid.getPointInRect(ahead);
  if (!block) return place;
  return {stopShort(place.x, velocity.x, cell.width, block->x, block->right()),
          stopShort(place.y, velocity.y, cell.height, block->y, block->top())};
}

Point keptOnFreeCells(const BlockGrid& grid, Point from, Point to) {
  if (!grid.isPointCanWalk(from)) return to;
  // The whole step is tried first, then its vertical part, then its horizontal one. A part that
  // does not move him is skipped, as his own free cell would otherwise end the search too early.
  for (const Point place : {to, Point{from.x, to.y}, Point{to.x, from.y}}) {
    if (place != from && grid.isPointCanWalk(place)) return place;
  }
  return from;
}
