#pragma once
// Tells which part of the design area the screen shows. The area is scaled until it covers the
// whole screen, so some of it may lie outside: place things from visibleOrigin() and visibleSize(),
// never from (0, 0).

#include "engine/base/Types.h"

namespace eng {

class View {
public:
  // The window's or the phone's size in pixels.
  void setFrameSize(Size pixels);
  Size frameSize() const { return m_frame; }

  // The size that the game draws for; scaled alike on both axes until no border is left.
  void setDesignSize(Size design);
  Size designSize() const { return m_design; }

  float scale() const;
  Size visibleSize() const;
  Point visibleOrigin() const;
  Rect visibleRect() const { return {visibleOrigin(), visibleSize()}; }
  Point visibleMiddle() const { return visibleRect().middle(); }
  // The scale at which something of that size covers what is visible; 1 for what has no size.
  float coverScale(Size size) const;

  // Between pixels (y from the top) and the game's coordinates.
  Point fromPixels(Point pixel) const;

private:
  Size m_frame{1280, 720};
  Size m_design{1280, 720};
};

View& view();

}  // namespace eng
