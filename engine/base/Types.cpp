/*
 * Works out directions and affine transforms for the small geometry values.
 */
#include "engine/base/Types.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Angles.h"

namespace eng {

float Point::length() const { return std::hypot(x, y); }

Point Point::unit() const {
  const float size = length();
  return size > 0 ? Point{x / size, y / size} : Point{};
}

// atan2 counts counter-clockwise with y up, hence the minus: {0, 1} gives -90.
float Point::angle() const { return degrees(-std::atan2(y, x)); }

Point Point::ofAngle(float degrees) {
  return {std::cos(radians(degrees)), -std::sin(radians(degrees))};
}

Rect Transform::apply(const Rect& r) const {
  // A turn or a negative scale can make any corner the lowest or highest, so all four are
  // compared.
  const Point corners[] = {apply(Point{r.x, r.y}), apply(Point{r.right(), r.y}),
                           apply(Point{r.x, r.top()}), apply(Point{r.right(), r.top()})};
  Point low = corners[0];
  Point high = corners[0];
  for (const Point corner : corners) {
    low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
    high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Transform Transform::then(const Transform& o) const {
  // Doubling, then an outer move by 10, takes x = 3 to 16; the other way round it would be 26.
  return {o.a * a + o.c * b, o.b * a + o.d * b,          o.a * c + o.c * d,
          o.b * c + o.d * d, o.a * tx + o.c * ty + o.tx, o.b * tx + o.d * ty + o.ty};
}

Transform Transform::inverse() const {
  const float area = a * d - b * c;
  if (area == 0 || !std::isfinite(area)) return {};
  return {
      d / area, -b / area, -c / area, a / area, (c * ty - d * tx) / area, (b * tx - a * ty) / area};
}

}  // namespace eng
