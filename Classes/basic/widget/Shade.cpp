/*
 * Draws a half-transparent black layout through an inverted clip node, so that it shows everywhere
 * but inside the polygons of m_holes. The cut methods just add polygons to that node, so holes add
 * up until closeHoles empties it.
 */
#include "Classes/basic/widget/Shade.h"

#include <cmath>
#include <numbers>

using namespace eng;

namespace {

constexpr uint8_t kDimming = 128;
constexpr int kCircleCorners = 240;

}  // namespace

Shade::Shade(Size area) {
  const Ref<ui::Layout> dark = make<ui::Layout>();
  dark->setSize(area);
  dark->setBackground(kBlack, kDimming);
  const Ref<ClipNode> mask = make<ClipNode>(m_holes);
  mask->setInverted(true);
  mask->add(dark);
  add(mask);
}

void Shade::cutBox(const Rect& box) {
  m_holes->addPolygon(
      {box.corner(), {box.right(), box.y}, {box.right(), box.top()}, {box.x, box.top()}}, kWhite);
}

void Shade::cutCircle(Point middle, float radius) {
  std::vector<Point> corners;
  // The circle is a polygon whose 240 corners lie 1.5 degrees apart.
  for (int i = 0; i < kCircleCorners; ++i) {
    const float angle = static_cast<float>(i) * 2 * std::numbers::pi_v<float> / kCircleCorners;
    corners.push_back(middle + Point{std::cos(angle), std::sin(angle)} * radius);
  }
  m_holes->addPolygon(corners, kWhite);
}
