#pragma once
// Moves a node along an ellipse that seems to lie on the floor: below it is large and in front,
// above it is small and behind.

#include "engine/actions/Action.h"

struct ellipse_info {
  eng::Point center;
  float a = 0;           // half the width
  float b = 0;           // half the height
  float startAngle = 0;  // radians, from the right
  float sweepAngle = 0;
  bool clockwise = false;
};

class EllipseMove : public eng::TimedAction {
public:
  EllipseMove(float duration, const ellipse_info& ellipse)
      : TimedAction(duration), m_ellipse(ellipse) {}

  void update(float part) override;
  eng::Ref<eng::Action> copy() const override;

private:
  ellipse_info m_ellipse;
};
