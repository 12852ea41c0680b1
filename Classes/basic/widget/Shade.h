#pragma once
// Dims an area but for the holes that are cut into it: how guides and lessons point at a control.
// It takes no touches.

#include "engine/graphics/Shapes.h"
#include "engine/ui/Layout.h"

class Shade : public eng::Node {
public:
  explicit Shade(eng::Size area);

  void cutBox(const eng::Rect& box);
  void cutCircle(eng::Point middle, float radius);
  void closeHoles() { m_holes->clear(); }

private:
  eng::Ref<eng::PolygonNode> m_holes = eng::make<eng::PolygonNode>();
};
