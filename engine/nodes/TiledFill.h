#pragma once
// The base of nodes that fill themselves with one colour: the action TileFade lets them vanish tile
// by tile.

#include "engine/nodes/Node.h"

namespace eng {

enum class TileOrder { TowardBottomLeft, TowardTopRight };

struct Tiles {
  int columns = 1;
  int rows = 1;
  TileOrder order = TileOrder::TowardTopRight;
  float gone = 0;  // 0 shows the whole colour, 1 nothing

  // How much of a tile's width is still there.
  float shown(int column, int row) const;
};

class TiledFill {
public:
  virtual ~TiledFill() = default;
  void setTiles(const Tiles& tiles) { m_tiles = tiles; }

protected:
  // In place of Canvas::fill.
  void fillTiles(Canvas& canvas, const Rect& target, const Look& look) const;

private:
  Tiles m_tiles;
};

}  // namespace eng
