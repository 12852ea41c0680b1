/*
 * Turns the action's progress into an angle and sets the target's position, scale and depth from
 * it.
 */
#include "Classes/basic/widget/EllipseMove.h"

#include <cmath>

#include "engine/nodes/Node.h"

void EllipseMove::update(float part) {
  const ellipse_info& e = m_ellipse;
  const float swept = e.sweepAngle * part;
  const float angle = e.startAngle + (e.clockwise ? -swept : swept);
  const eng::Point place{e.a * std::cos(angle), e.b * std::sin(angle)};
  target()->setPosition(e.center + place);
  // Gives 1 at the bottom, 0.7 at mid height and 0.4 at the top; a flat ellipse would divide by
  // zero.
  if (e.b != 0) target()->setScale(0.4f - (place.y - e.b) * 0.6f / (2 * e.b));
  target()->setZ(static_cast<int>(e.b - place.y));
}

eng::Ref<eng::Action> EllipseMove::copy() const {
  return eng::make<EllipseMove>(duration(), m_ellipse);
}
