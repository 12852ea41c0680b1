#pragma once
// Reckons with angles. All over the engine they are degrees, clockwise positive.

#include <cmath>
#include <numbers>

#include "engine/base/Types.h"

namespace eng {

inline float radians(float degrees) { return degrees * std::numbers::pi_v<float> / 180; }
inline float degrees(float radians) { return radians * 180 / std::numbers::pi_v<float>; }

// Scales, then turns around the origin, then moves.
inline Transform placed(Point position, Point scale, float degrees) {
  if (degrees == 0) return {scale.x, 0, 0, scale.y, position.x, position.y};
  const float cosine = std::cos(radians(degrees));
  const float sine = std::sin(radians(degrees));
  return {cosine * scale.x, -sine * scale.x, sine * scale.y,
          cosine * scale.y, position.x,      position.y};
}

}  // namespace eng
