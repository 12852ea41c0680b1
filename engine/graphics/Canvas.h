#pragma once
// What nodes draw on. Neighbours of one texture go out in one call; on a software renderer pictures
// are copied one by one, which is faster there for upright ones and smoother for turned ones.

#include <memory>
#include <span>

#include "engine/graphics/Texture.h"
#include "engine/nodes/Node.h"

struct SDL_Renderer;

namespace eng {

struct Flip {
  bool x = false;
  bool y = false;
  bool operator==(const Flip&) const = default;
};

class Canvas {
public:
  // To be destroyed before the renderer. One canvas at a time.
  explicit Canvas(SDL_Renderer* renderer);
  ~Canvas();

  void begin(Color background = kBlack);
  void end();

  // A part of a texture (pixels, y from its top) over a rectangle in the node's own coordinates.
  void picture(const Texture& texture, const Rect& source, const Rect& target, const Look& look,
               Flip flip = {}, bool grey = false);
  // One colour over a rectangle, or over a convex polygon.
  void fill(const Rect& target, const Look& look);
  void fill(std::span<const Point> polygon, const Look& look);
  // Textured triangles, three points each, for what is no rectangle.
  void triangles(const Texture& texture, std::span<const Point> points,
                 std::span<const Point> pixels, const Look& look, bool grey = false);

  // Whether anything of a rectangle in the node's coordinates would be seen.
  bool sees(const Rect& target, const Transform& transform) const;

  // The place moved to the nearest whole pixel, where letters are sharp; turned ones stay.
  Point onWholePixel(Point place, const Transform& transform) const;

  // Until popClip() nothing is drawn outside this world rectangle nor outside those before it.
  void pushClip(const Rect& world);
  void popClip();

  // Keeps a copy of what the canvas shows, from which restore() paints a convex part back over what
  // was drawn since: so holes are cut. exchange() swaps the copy with what is shown now. Copies may
  // be nested; forget() drops the latest.
  void keep();
  void exchange();
  void restore(std::span<const Point> polygon, const Transform& transform);
  void forget();

  SDL_Renderer* renderer() const;

  // Draws what is gathered so far, before a texture goes that it may need.
  static void flush();

private:
  struct State;
  std::unique_ptr<State> m_state;
};

}  // namespace eng
