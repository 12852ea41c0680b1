/*
 * Blends numbers, points and bytes for the value actions, and writes scale and turn to the node.
 */
#include "engine/actions/Values.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Angles.h"

namespace eng {

float between(float from, float to, float part) { return std::lerp(from, to, part); }

Point between(Point from, Point to, float part) {
  return {between(from.x, to.x, part), between(from.y, to.y, part)};
}

// Easings may swing beyond the ends.
uint8_t between(uint8_t from, uint8_t to, float part) {
  // Blended as float and clamped before the cast: 0 to 255 at part -0.1 gives -25.5, which becomes
  // 0.
  const float value = between(static_cast<float>(from), static_cast<float>(to), part);
  return static_cast<uint8_t>(std::lround(std::clamp(value, 0.0f, 255.0f)));
}

void ScaleOf::set(Node& node, Point scales) {
  if (scales.x == scales.y) return node.setScale(scales.x);
  node.setScaleX(scales.x);
  node.setScaleY(scales.y);
}

std::optional<Point> ScaleOf::back(Point by) {
  // A factor of 0 cannot be undone; 2 is undone by 0.5.
  if (by.x == 0 || by.y == 0) return {};
  return Point{1 / by.x, 1 / by.y};
}

// 0 degrees gives 1, 90 about 0, and 180 gives -1.
void TurnOf::set(Node& node, float degrees) { node.setTurn(std::cos(radians(degrees))); }

}  // namespace eng
