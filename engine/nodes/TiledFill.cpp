#include "engine/nodes/TiledFill.h"

#include <algorithm>

#include "engine/graphics/Canvas.h"

namespace eng {

float Tiles::shown(int column, int row) const {
  constexpr float kSoftEdge = 0.25f;  // part of the way on which tiles shrink
  const float steps = static_cast<float>(std::max(columns + rows - 2, 1));
  float way = static_cast<float>(column + row) / steps;
  if (order == TileOrder::TowardBottomLeft) way = 1 - way;
  return 1 - std::clamp((gone * (1 + kSoftEdge) - way) / kSoftEdge, 0.0f, 1.0f);
}

void TiledFill::fillTiles(Canvas& canvas, const Rect& target, const Look& look) const {
  if (m_tiles.gone <= 0) return canvas.fill(target, look);
  if (m_tiles.gone >= 1) return;
  // Whole tiles meet on whole pixels, else seams shine through. A hair beyond them: drawing
  // without a graphics card cuts a place or a width of 92.9999 down to 92.
  constexpr float kHair = 0.01f;
  const auto corner = [&](int column, int row) {
    const Point place{
        target.width * static_cast<float>(column) / static_cast<float>(m_tiles.columns),
        target.height * static_cast<float>(row) / static_cast<float>(m_tiles.rows)};
    return canvas.onWholePixel(target.corner() + place, look.transform);
  };
  for (int row = 0; row < m_tiles.rows; ++row) {
    for (int column = 0; column < m_tiles.columns; ++column) {
      const float shown = m_tiles.shown(column, row);
      if (shown <= 0) continue;
      const Point from = corner(column, row) + Point{kHair, -2 * kHair};
      const Point across = corner(column + 1, row + 1) + Point{2 * kHair, -kHair} - from;
      canvas.fill({from + across * ((1 - shown) / 2), Size{across.x, across.y} * shown}, look);
    }
  }
}

}  // namespace eng
