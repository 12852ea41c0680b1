/*
 * Takes the frame and opacity from the sprite but the place and size from this node, and draws the
 * frame itself without visiting the sprite. draw() chooses between two ways: drawBar() cuts one
 * rectangle out of picture and target by equal fractions, while drawPie() builds a fan of
 * triangles around the middle.
 */
#include "engine/graphics/ProgressNode.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace eng {
namespace {

// The edge of a square from -1 to 1, seen from its middle; clockwise from the top.
Point onSquare(float turns) {
  const float angle = turns * 2 * std::numbers::pi_v<float>;
  const Point direction{std::sin(angle), std::cos(angle)};
  // The larger part becomes 1: an eighth of a turn gives (0.707, 0.707), stretched to the corner
  // (1, 1). That part is never below about 0.7, so the division holds.
  return direction * (1 / std::max(std::abs(direction.x), std::abs(direction.y)));
}

}  // namespace

ProgressNode::ProgressNode(Sprite* sprite) : m_sprite(sprite) {
  Node::setAnchor({0.5f, 0.5f});
  if (sprite) setSize(sprite->size());
}

void ProgressNode::setPercent(float percent) {
  // Written so that NaN also ends up as 0.
  m_percent = percent > 0 ? std::min(percent, 100.0f) : 0;
}

void ProgressNode::draw(Canvas& canvas, const Look& look) {
  if (!m_sprite || !m_sprite->frame().texture || m_percent <= 0) return;
  Look own = look;
  own.opacity *= static_cast<float>(m_sprite->opacity()) / 255;
  if (m_kind == Kind::Radial)
    drawPie(canvas, own);
  else
    drawBar(canvas, own);
}

void ProgressNode::drawBar(Canvas& canvas, const Look& look) const {
  const auto part = [this](float middle, float rate) {
    // A rate of 0 keeps the full length, 1 follows the percentage. At 40 percent with middle 0.5
    // and rate 1, the length is 0.4 and the start 0.5 * 0.6 = 0.3.
    const float length = 1 - rate + rate * m_percent / 100;
    return std::pair{middle * (1 - length), length};
  };
  const auto [x, width] = part(m_midpoint.x, m_changeRate.x);
  const auto [y, height] = part(m_midpoint.y, m_changeRate.y);
  const Rect own = localRect();
  const Rect& source = m_sprite->frame().source;
  canvas.picture(
      *m_sprite->frame().texture,
      {source.x + x * source.width, source.y + (1 - y - height) * source.height,
       width * source.width, height * source.height},
      {own.x + x * own.width, own.y + y * own.height, width * own.width, height * own.height}, look,
      {}, isGrey());
}

void ProgressNode::drawPie(Canvas& canvas, const Look& look) const {
  const Rect own = localRect();
  const Rect& source = m_sprite->frame().source;
  // Six stops bound five triangles at most.
  std::array<Point, 3 * 5> points;
  std::array<Point, 3 * 5> pixels;
  size_t count = 0;
  const auto add = [&](Point onEdge) {
    // Mirrors place and pixel alike, so the sweep turns round but the picture is not flipped.
    if (m_reversed) onEdge.x = -onEdge.x;
    points[count] = {own.middle().x + onEdge.x * own.width / 2,
                     own.middle().y + onEdge.y * own.height / 2};
    pixels[count++] = {source.middle().x + onEdge.x * source.width / 2,
                       source.middle().y - onEdge.y * source.height / 2};
  };
  // From corner to corner, so that the pie fills the whole picture.
  constexpr float kStops[] = {0, 0.125f, 0.375f, 0.625f, 0.875f, 1};
  const float end = m_percent / 100;
  // At 50 percent the stops 0, 0.125 and 0.375 each open a triangle, and the last is cut off at
  // 0.5.
  for (size_t i = 0; i + 1 < std::size(kStops) && kStops[i] < end; ++i) {
    add({});
    add(onSquare(kStops[i]));
    add(onSquare(std::min(kStops[i + 1], end)));
  }
  canvas.triangles(*m_sprite->frame().texture, {points.data(), count}, {pixels.data(), count}, look,
                   isGrey());
}

}  // namespace eng
