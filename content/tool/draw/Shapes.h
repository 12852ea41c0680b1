#pragma once
// Adds shapes to the current path of a drawing.

#include <cairo.h>

#include <vector>

namespace content {

struct Point {
  double x, y;
};

void addBox(cairo_t* cairo, double x, double y, double w, double h, double round);
void addOval(cairo_t* cairo, Point centre, double rx, double ry);
void addStar(cairo_t* cairo, Point centre, double radius, int points, double inner);
// Straight sides; the corners are rounded by so much.
void addCorners(cairo_t* cairo, const std::vector<Point>& corners, double round);
// A soft curve through all points.
void addCurve(cairo_t* cairo, const std::vector<Point>& points, bool closed);

}  // namespace content
