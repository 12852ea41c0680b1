#pragma once
// Draws the pictures that a figure's bones show.

#include "content/tool/draw/Gallery.h"
#include "content/tool/figure/Figure.h"

namespace content {

struct FigurePart {
  size_t bone = 0;                      // index into the figure's bones
  Picture picture;                      // cut to what is drawn
  double anchorX = 0.5, anchorY = 0.5;  // the joint in the picture, y upwards
};

// In the order of the bones and of their pictures.
std::vector<FigurePart> drawParts(const Figure& figure, const Book& book);

}  // namespace content
