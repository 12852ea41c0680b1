/*
 * Converts between screen pixels and design coordinates, all derived from the frame size and the
 * design size. A frame of 1920x1200 over a design of 1280x720 gives the scale max(1.5, 1.667), a
 * visible size of 1152x720 and the origin (64, 0).
 */
#include "engine/app/View.h"

#include <algorithm>

namespace eng {
namespace {

// Keeps scale() from dividing by zero and from becoming zero itself.
Size atLeastOne(Size size) { return {std::max(size.width, 1.0f), std::max(size.height, 1.0f)}; }

}  // namespace

void View::setFrameSize(Size pixels) { m_frame = atLeastOne(pixels); }
void View::setDesignSize(Size design) { m_design = atLeastOne(design); }

float View::scale() const {
  return std::max(m_frame.width / m_design.width, m_frame.height / m_design.height);
}

Size View::visibleSize() const { return m_frame * (1 / scale()); }

Point View::visibleOrigin() const {
  const Size visible = visibleSize();
  return {(m_design.width - visible.width) / 2, (m_design.height - visible.height) / 2};
}

float View::coverScale(Size size) const {
  if (size.width <= 0 || size.height <= 0) return 1;
  const Size visible = visibleSize();
  return std::max(visible.width / size.width, visible.height / size.height);
}

// Turns y around: in that example pixel (0, 0) becomes (64, 720).
Point View::fromPixels(Point pixel) const {
  return visibleOrigin() + Point{pixel.x, m_frame.height - pixel.y} * (1 / scale());
}

View& view() {
  static auto* const instance = new View;
  return *instance;
}

}  // namespace eng
