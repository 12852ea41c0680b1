/*
 * Paints every picture of every bone on square paper with the joint at the middle, then cuts away
 * the blank margin. How far a drawing reaches is not known beforehand, so it is painted again on
 * larger paper until a blank rim surrounds it. The cut moves the joint off the middle, so its
 * place is worked out anew as a fraction of the cut picture. The loop over the bones adds the
 * bone's index and the picture's name last.
 */
#include "content/tool/figure/FigureParts.h"

#include <algorithm>
#include <cstring>

namespace content {

namespace {

struct Bounds {
  int left, top, right, bottom;  // the last two lie outside
};

Bounds drawnBounds(const Surface& surface) {
  // Cairo may still hold back drawing, so the flush must come before the pixels are read.
  cairo_surface_flush(surface.get());
  const int width = cairo_image_surface_get_width(surface.get());
  const int height = cairo_image_surface_get_height(surface.get());
  const int stride = cairo_image_surface_get_stride(surface.get());
  const unsigned char* pixels = cairo_image_surface_get_data(surface.get());
  // Starts inside out: if no pixel is set, right stays 0 and left stays at the width, which the
  // caller takes for empty.
  Bounds bounds{width, height, 0, 0};
  for (int y = 0; y < height; ++y) {
    const unsigned char* row = pixels + long(y) * stride;
    for (int x = 0; x < width; ++x) {
      uint32_t pixel = 0;
      std::memcpy(&pixel, row + x * 4, 4);
      if (pixel == 0) continue;
      bounds.left = std::min(bounds.left, x);
      bounds.right = std::max(bounds.right, x + 1);
      bounds.top = std::min(bounds.top, y);
      bounds.bottom = y + 1;
    }
  }
  return bounds;
}

Word option(const std::string& key, double value) { return {key, std::to_string(value), false}; }

// Draws around the middle of a square of paper.
Surface paint(const Figure& figure, const std::vector<Line>& drawing, const Book& book, int paper) {
  // Copying the first line keeps the fields that are not replaced below, so a drawing needs at
  // least one line.
  Line group = drawing.front();
  group.verb = "group";
  group.words.clear();
  const std::string middle = std::to_string(paper / 2);
  group.options = {{"at", middle + "," + middle, false}, option("size", figure.size)};
  group.block = figure.colours;
  group.block.insert(group.block.end(), drawing.begin(), drawing.end());

  // The fixed seed starts each repaint from the same random state, whatever the paper's size.
  std::minstd_rand random(1);
  Scope scope = Scope(random).fresh();
  scope.setNumber("thick", 3);
  const Surface surface = makeSurface(paper, paper);
  Painter(book, surface, false).draw({group}, scope);
  return surface;
}

FigurePart draw(const Figure& figure, const FigureBone& bone, const std::vector<Line>& drawing,
                const Book& book) {
  constexpr int kPaper = 320, kLargest = 3000;
  for (int paper = kPaper;; paper *= 2) {
    const Surface surface = paint(figure, drawing, book, paper);
    const Bounds drawn = drawnBounds(surface);
    const bool empty = drawn.right <= drawn.left;
    const bool fits =
        drawn.left > 0 && drawn.top > 0 && drawn.right < paper && drawn.bottom < paper;
    // The paper doubles from 320 to 5120, the first size past the limit. There the loop ends: an
    // empty drawing fails, and one that reaches the rim is cut as it is.
    if ((empty || !fits) && paper < kLargest) continue;
    if (empty) fail(bone.line, "a drawing that can be seen");
    const int width = drawn.right - drawn.left, height = drawn.bottom - drawn.top;
    return {.bone = 0,
            .picture = {.name = "", .surface = cut(surface, drawn.left, drawn.top, width, height)},
            .anchorX = double(paper / 2 - drawn.left) / width,
            .anchorY = 1 - double(paper / 2 - drawn.top) / height};
  }
}

}  // namespace

std::vector<FigurePart> drawParts(const Figure& figure, const Book& book) {
  std::vector<FigurePart> parts;
  for (size_t i = 0; i < figure.bones.size(); ++i) {
    const FigureBone& bone = figure.bones[i];
    for (size_t picture = 0; picture < bone.pictures.size(); ++picture) {
      FigurePart part = draw(figure, bone, bone.pictures[picture], book);
      part.bone = i;
      part.picture.name = figure.name + "/" + bone.name +
                          (picture == 0 ? "" : "_" + std::to_string(picture)) + ".png";
      parts.push_back(std::move(part));
    }
  }
  return parts;
}

}  // namespace content
