// The command that shows all figures of one description file, each in the middle of its movements.

#include <algorithm>
#include <cmath>
#include <numbers>

#include "content/tool/Commands.h"
#include "content/tool/draw/Sheet.h"
#include "content/tool/figure/FigureParts.h"
#include "content/tool/figure/Pose.h"

namespace content {

namespace {

namespace fs = std::filesystem;

// Paints one pose around the current origin, from back to front. It expects one pose per bone, in
// the order of figure.bones, and parts of a bone in the order of its pictures.
void drawPose(cairo_t* cairo, const Figure& figure, const std::vector<FigurePart>& parts,
              const std::vector<BonePose>& pose) {
  std::vector<size_t> order(figure.bones.size());
  for (size_t i = 0; i < order.size(); ++i) order[i] = i;
  // Stable, so among bones of equal depth the later ones are painted over the earlier.
  std::ranges::stable_sort(order, {}, [&](size_t i) { return figure.bones[i].depth; });
  for (const size_t i : order) {
    int shown = pose[i].show;
    for (const FigurePart& part : parts) {
      // Counts down over this bone's own parts: with show 1 the first is passed, the second meets
      // 0 and is drawn. With -1 the count never meets 0, so nothing is.
      if (part.bone != i || shown-- != 0) continue;
      cairo_surface_t* picture = part.picture.surface.get();
      const double width = cairo_image_surface_get_width(picture);
      const double height = cairo_image_surface_get_height(picture);
      cairo_save(cairo);
      // Only the joint's place is multiplied by the size; the picture's pixels are used as they
      // are.
      cairo_translate(cairo, pose[i].x * figure.size, pose[i].y * figure.size);
      cairo_rotate(cairo, pose[i].turn * std::numbers::pi / 180);
      cairo_scale(cairo, pose[i].wide, pose[i].high);
      // Puts the anchor on the joint. anchorY counts from the bottom: in a picture 40 high, 0.25
      // places the joint 30 below the top.
      cairo_set_source_surface(cairo, picture, -part.anchorX * width, -(1 - part.anchorY) * height);
      cairo_paint_with_alpha(cairo, pose[i].alpha / 100);
      cairo_restore(cairo);
    }
  }
}

// The highest and the lowest point of the figure at rest.
std::pair<double, double> reach(const Figure& figure, const std::vector<FigurePart>& parts) {
  const auto rest = poseAt(figure, nullptr, 0);
  // Starting from 0 and 1 keeps the height at 1 or more, so the scale can be divided by it.
  double top = 0, bottom = 1;
  for (const FigurePart& part : parts) {
    const double height = cairo_image_surface_get_height(part.picture.surface.get());
    const double joint = rest[part.bone].y * figure.size;
    top = std::min(top, joint - (1 - part.anchorY) * height);
    bottom = std::max(bottom, joint + part.anchorY * height);
  }
  return {top, bottom};
}

}  // namespace

int makeFigureOverview(Arguments args) {
  constexpr double kCell = 190, kMiddle = 95, kFeet = 165;
  constexpr size_t kColumns = 12;
  const fs::path content = args[0], resources = args[1];
  const Book book(content / "pictures/parts", resources / "fonts");
  const auto figures =
      Rigs(content / "figures/rigs").figures(content / "figures" / (args[2] + ".figures"));
  const size_t moves = std::stoul(args[3]);

  size_t cells = 0;
  // Counted beforehand, as the page needs its size before anything is drawn.
  for (const Figure& figure : figures) cells += std::min(moves, figure.moves.size());
  // Rounds the rows up: 12 cells give one row, 13 give two.
  const Surface page = makeSurface(kCell * kColumns, kCell * double((cells - 1) / kColumns + 1));
  cairo_t* cairo = cairo_create(page.get());
  cairo_set_source_rgb(cairo, 0.55, 0.72, 0.78);
  cairo_paint(cairo);

  size_t cell = 0;
  for (const Figure& figure : figures) {
    const auto parts = drawParts(figure, book);
    const auto [top, bottom] = reach(figure, parts);
    // Shrinks tall figures, never enlarges small ones: a height of 300 gives 0.5. One scale for
    // all movements keeps them comparable.
    const double scale = std::min(1.0, 150 / (bottom - top));
    for (size_t i = 0; i < std::min(moves, figure.moves.size()); ++i, ++cell) {
      const FigureMove& move = figure.moves[i];
      // Drops the previous cell's shift and scale, which would otherwise add up.
      cairo_identity_matrix(cairo);
      cairo_translate(cairo, kCell * double(cell % kColumns), kCell * double(cell / kColumns));
      cairo_set_source_rgb(cairo, 0, 0, 0);
      cairo_move_to(cairo, 4, 12);
      cairo_show_text(cairo, (figure.name + " " + move.name).c_str());
      cairo_translate(cairo, kMiddle, kFeet);
      cairo_scale(cairo, scale, scale);
      // Sets the resting figure's lowest point on the line kFeet. Coming after the scale, the
      // shift counts in the figure's own units.
      cairo_translate(cairo, 0, -bottom);
      // Of 60 frames, a first movement shows 18 and a later one 24.
      drawPose(cairo, figure, parts, poseAt(figure, &move, move.frames * (i == 0 ? 0.3 : 0.4)));
    }
  }
  cairo_destroy(cairo);
  writePicture(page, args[4]);
  return 0;
}

}  // namespace content
