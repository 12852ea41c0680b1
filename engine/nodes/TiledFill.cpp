#include "engine/nodes/TiledFill.h"

#include <algorithm>
#include <cmath>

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
  // Whole tiles meet on whole points, else seams shine through.
  const auto edge = [](float start, float length, int index, int count) {
    return std::round(start + length * static_cast<float>(index) / static_cast<float>(count));
  };
  for (int row = 0; row < m_tiles.rows; ++row) {
    const float bottom = edge(target.y, target.height, row, m_tiles.rows);
    const float height = edge(target.y, target.height, row + 1, m_tiles.rows) - bottom;
    for (int column = 0; column < m_tiles.columns; ++column) {
      const float shown = m_tiles.shown(column, row);
      if (shown <= 0) continue;
      const float left = edge(target.x, target.width, column, m_tiles.columns);
      const float width = edge(target.x, target.width, column + 1, m_tiles.columns) - left;
      const float inset = (1 - shown) / 2;
      canvas.fill({left + width * inset, bottom + height * inset, width * shown, height * shown},
                  look);
    }
  }
}

}  // namespace eng
