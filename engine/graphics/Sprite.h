#pragma once
// A node that shows a picture, as large as the picture unless a size is set: then it is stretched,
// or nine-sliced. A new frame brings its own size again. The anchor is the middle.
//
//   make<Sprite>("share/badge.png")        a frame of a loaded sheet; empty when there is none
//   Sprite::fromFile("map/cloud.png")      null when the file is missing

#include <string_view>

#include "engine/graphics/Canvas.h"
#include "engine/graphics/Frames.h"
#include "engine/nodes/Node.h"

namespace eng {

class Sprite : public Node {
public:
  Sprite();
  explicit Sprite(std::string_view frameName);
  explicit Sprite(const Frame& frame);
  static Ref<Sprite> fromFile(std::string_view path);
  // A part of the file's picture, in pixels with y from its top.
  static Ref<Sprite> fromFile(std::string_view path, const Rect& part);

  // An unknown name shows nothing and is logged once.
  void setFrame(std::string_view name);
  void setFrame(const Frame& frame);
  const Frame& frame() const { return m_frame; }
  // The name that the picture was asked by, for dumps and tests.
  const std::string& pictureName() const { return m_pictureName; }

  void setFlip(Flip flip) { m_flip = flip; }
  Flip flip() const { return m_flip; }

  // The middle part (x, y, width, height in pixels from the top left) that stretches; corners keep
  // their size. An empty one divides the picture in thirds.
  void setNineSlice(const Rect& middle);

protected:
  void draw(Canvas& canvas, const Look& look) override;

private:
  void drawSlices(Canvas& canvas, const Look& look) const;

  Frame m_frame;
  Flip m_flip;
  std::optional<Rect> m_nineSlice;
  std::string m_pictureName;
};

}  // namespace eng
