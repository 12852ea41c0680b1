#pragma once
// The small values of the engine. Points and sizes are floats with y up; angles are degrees,
// clockwise positive.

#include <cstdint>

namespace eng {

struct Point {
  float x = 0;
  float y = 0;

  Point operator+(Point o) const { return {x + o.x, y + o.y}; }
  Point operator-(Point o) const { return {x - o.x, y - o.y}; }
  Point operator*(float f) const { return {x * f, y * f}; }
  Point operator-() const { return {-x, -y}; }
  Point& operator+=(Point o) { return *this = *this + o; }
  Point& operator-=(Point o) { return *this = *this - o; }
  bool operator==(const Point&) const = default;
  float length() const;
  float distance(Point o) const { return (*this - o).length(); }
  float dot(Point o) const { return x * o.x + y * o.y; }
  // The same direction with length 1; zero stays zero.
  Point unit() const;
  // The rotation that turns what points right this way: -180 to 180, and 90 is straight down.
  float angle() const;
  // The direction of length 1 that has this angle.
  static Point ofAngle(float degrees);
};

struct Size {
  float width = 0;
  float height = 0;

  Size operator*(float f) const { return {width * f, height * f}; }
  bool operator==(const Size&) const = default;
};

// Lower left corner and size.
struct Rect {
  float x = 0;
  float y = 0;
  float width = 0;
  float height = 0;

  Rect() = default;
  Rect(float left, float bottom, float w, float h) : x(left), y(bottom), width(w), height(h) {}
  Rect(Point corner, Size size) : Rect(corner.x, corner.y, size.width, size.height) {}

  float right() const { return x + width; }
  float top() const { return y + height; }
  Point corner() const { return {x, y}; }
  Size size() const { return {width, height}; }
  Point middle() const { return {x + width / 2, y + height / 2}; }
  bool contains(Point p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
  bool intersects(const Rect& o) const {
    return x <= o.right() && o.x <= right() && y <= o.top() && o.y <= top();
  }
  bool operator==(const Rect&) const = default;
};

struct Color {
  uint8_t r = 255;
  uint8_t g = 255;
  uint8_t b = 255;
  bool operator==(const Color&) const = default;
};

inline constexpr Color kWhite{255, 255, 255};
inline constexpr Color kBlack{0, 0, 0};

// A picture seen through this keeps its place: [x'] = [a c tx] [x], [y'] = [b d ty] [y].
struct Transform {
  float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

  Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
  // The box around the four transformed corners.
  Rect apply(const Rect& r) const;
  // First this, then the outer one.
  Transform then(const Transform& outer) const;
  // The identity when there is no inverse (a scale of 0).
  Transform inverse() const;
};

}  // namespace eng
