/*
 * GoogleTest finds these printers by the type of the value, so they must stay in the namespace of
 * the types they print.
 */
#pragma once
// What failed tests show of the engine's small values.

#include <ostream>

#include "engine/base/Types.h"

namespace eng {

inline void PrintTo(const Point& point, std::ostream* out) { *out << point.x << ", " << point.y; }
inline void PrintTo(const Size& size, std::ostream* out) {
  *out << size.width << " x " << size.height;
}
inline void PrintTo(const Rect& rect, std::ostream* out) {
  *out << rect.width << " x " << rect.height << " at " << rect.x << ", " << rect.y;
}
// The plus makes a channel print as a number, even if its type is a character.
inline void PrintTo(const Color& color, std::ostream* out) {
  *out << "colour " << +color.r << ", " << +color.g << ", " << +color.b;
}

}  // namespace eng
