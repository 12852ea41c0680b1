/*
 * Fills the layer's whole rectangle, by default the design area, with one colour.
 */
#include "engine/nodes/Layer.h"

namespace eng {

ColorLayer::ColorLayer(Color color, uint8_t opacity) {
  setColor(color);
  setOpacity(opacity);
}

void ColorLayer::draw(Canvas& canvas, const Look& look) { fillTiles(canvas, localRect(), look); }

}  // namespace eng
