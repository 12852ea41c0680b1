/*
 * Turns boxes, ovals, stars and rows of points into path segments of a cairo context; nothing is
 * filled or stroked here, so the caller picks the paint afterwards. Corners and curves become arcs
 * or cubic Béziers. A shape that opens with an arc or a line continues an unfinished subpath,
 * whereas addCurve starts a new one.
 */
#include "content/tool/draw/Shapes.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace content {

void addBox(cairo_t* cairo, double x, double y, double w, double h, double round) {
  // Half the shorter side is the limit: a box of 10 by 40 with round 8 gets 5, so opposite arcs
  // meet without crossing.
  round = std::min({round, w / 2, h / 2});
  if (round <= 0) return cairo_rectangle(cairo, x, y, w, h);
  constexpr double quarter = std::numbers::pi / 2;
  cairo_arc(cairo, x + w - round, y + round, round, -quarter, 0);
  cairo_arc(cairo, x + w - round, y + h - round, round, 0, quarter);
  cairo_arc(cairo, x + round, y + h - round, round, quarter, 2 * quarter);
  cairo_arc(cairo, x + round, y + round, round, 2 * quarter, 3 * quarter);
  cairo_close_path(cairo);
}

void addOval(cairo_t* cairo, Point centre, double rx, double ry) {
  // Scaling by zero would put the context into a lasting error state.
  if (rx <= 0 || ry <= 0) return;
  cairo_save(cairo);
  cairo_translate(cairo, centre.x, centre.y);
  cairo_scale(cairo, rx, ry);
  cairo_arc(cairo, 0, 0, 1, 0, 2 * std::numbers::pi);
  cairo_close_path(cairo);
  // Brings back the old scale but keeps the path, so a later stroke has an even width.
  cairo_restore(cairo);
}

void addStar(cairo_t* cairo, Point centre, double radius, int points, double inner) {
  for (int i = 0; i < 2 * points; ++i) {
    const double angle = std::numbers::pi * i / points;
    const double reach = i % 2 == 0 ? radius : radius * inner;
    cairo_line_to(cairo, centre.x + std::sin(angle) * reach, centre.y - std::cos(angle) * reach);
  }
  cairo_close_path(cairo);
}

void addCorners(cairo_t* cairo, const std::vector<Point>& corners, double round) {
  const size_t count = corners.size();
  for (size_t i = 0; i < count; ++i) {
    const Point& corner = corners[i];
    // Leaves the corner's neighbourhood out and bends around it instead.
    const auto towards = [&](const Point& other) {
      const double length = std::hypot(other.x - corner.x, other.y - corner.y);
      // Stops at the side's middle, so that neighbouring bends don't overlap: round 8 on a side of
      // 10 gives 0.5, not 0.8.
      const double part = length > 0 ? std::min(round / length, 0.5) : 0;
      return Point{corner.x + (other.x - corner.x) * part, corner.y + (other.y - corner.y) * part};
    };
    const Point in = towards(corners[(i + count - 1) % count]);
    const Point out = towards(corners[(i + 1) % count]);
    cairo_line_to(cairo, in.x, in.y);
    // A quadratic bend with the corner as its control point, written as a cubic.
    cairo_curve_to(cairo, (in.x + 2 * corner.x) / 3, (in.y + 2 * corner.y) / 3,
                   (out.x + 2 * corner.x) / 3, (out.y + 2 * corner.y) / 3, out.x, out.y);
  }
  cairo_close_path(cairo);
}

void addCurve(cairo_t* cairo, const std::vector<Point>& points, bool closed) {
  const auto count = static_cast<int>(points.size());
  const auto at = [&](int i) {
    // A closed curve wraps round, so -1 is the last point; an open one repeats its end points.
    return closed ? points[(i + count) % count] : points[std::clamp(i, 0, count - 1)];
  };
  // Needs at least one point.
  cairo_move_to(cairo, points[0].x, points[0].y);
  for (int i = 0; i < (closed ? count : count - 1); ++i) {
    // Each tangent runs along the line between the neighbours.
    const Point before = at(i - 1), from = at(i), to = at(i + 1), after = at(i + 2);
    cairo_curve_to(cairo, from.x + (to.x - before.x) / 6, from.y + (to.y - before.y) / 6,
                   to.x - (after.x - from.x) / 6, to.y - (after.y - from.y) / 6, to.x, to.y);
  }
  if (closed) cairo_close_path(cairo);
}

}  // namespace content
