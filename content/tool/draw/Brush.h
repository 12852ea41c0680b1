#pragma once
// Paints paths into a picture: brighter above, darker below, with an outline, so that all pictures
// stand in the same light. A path is built with cairo() first (Shapes.h), then filled or stroked.

#include <cairo.h>

#include <functional>
#include <memory>
#include <optional>

#include "content/tool/draw/Palette.h"

namespace content {

using Surface = std::shared_ptr<cairo_surface_t>;

Surface makeSurface(double width, double height);
// A part of a picture as one of its own.
Surface cut(const Surface& from, int x, int y, int width, int height);

// How a path is painted. Lengths are in units of the drawing.
struct Style {
  Colour top, bottom;
  bool filled = true;
  std::optional<Colour> edge;
  double thick = 0;         // of the edge
  double shade = 0;         // of the light and dark rims; 0 leaves them out
  bool edgeBehind = false;  // for letters, which an edge over them would eat up
};

// Around everything that a group draws.
struct Surround {
  Colour ink;
  double outline = 0;
  double shadow = 0;
  double alpha = 1;
};

// Restores the place, turn, size and clipping of the drawing at the end of a block.
class Saved {
public:
  explicit Saved(cairo_t* cairo) : m_cairo(cairo) { cairo_save(cairo); }
  ~Saved() { cairo_restore(m_cairo); }
  Saved(const Saved&) = delete;
  Saved& operator=(const Saved&) = delete;

private:
  cairo_t* m_cairo;
};

class Brush {
public:
  // "wraps" continues what leaves the right side on the left one: for backgrounds that repeat.
  Brush(const Surface& surface, bool wraps);

  cairo_t* cairo() const { return m_cairo.get(); }

  // What "inside" draws shows only within the shape and under its edge.
  void fill(const Style& style, const std::function<void()>& inside);
  void stroke(const Style& style, double wide);
  void glow(double x, double y, double radius, Colour colour);
  void group(const Surround& surround, const std::function<void()>& draw);

private:
  using Path = std::unique_ptr<cairo_path_t, decltype(&cairo_path_destroy)>;

  Path takePath();
  void setPath(const Path& path);
  void strokePath(const Path& path, double width, Colour colour);
  void fillPath(const Path& path, const Style& style, double scale);
  void paintRims(const Path& path, double rim);

  std::unique_ptr<cairo_t, decltype(&cairo_destroy)> m_cairo;
  double m_wrap;
};

}  // namespace content
