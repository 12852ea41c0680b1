/*
 * Shows one frame of a texture, stretched as a whole or cut into nine parts. The constructors that
 * take a frame go through setFrame(), which changes picture, name and node size together, so a
 * size of one's own has to be set after it. draw() chooses between a single canvas call and
 * drawSlices(), which cuts picture and target along each axis with cut() and pairs the pieces.
 */
#include "engine/graphics/Sprite.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace eng {

Sprite::Sprite() { Node::setAnchor({0.5f, 0.5f}); }

Sprite::Sprite(std::string_view frameName) : Sprite() { setFrame(frameName); }

Sprite::Sprite(const Frame& frame) : Sprite() { setFrame(frame); }

Ref<Sprite> Sprite::fromFile(std::string_view path) {
  const Ref<Texture> texture = textures().get(path);
  return texture ? fromFile(path, {{}, texture->size()}) : nullptr;
}

Ref<Sprite> Sprite::fromFile(std::string_view path, const Rect& part) {
  const Ref<Texture> texture = textures().get(path);
  if (!texture) return nullptr;
  auto sprite = make<Sprite>(Frame{texture, part});
  sprite->m_pictureName = path;
  return sprite;
}

void Sprite::setFrame(std::string_view name) {
  const Frame* const frame = frames().find(name);
  if (!frame && !name.empty()) logOnce("[engine]no frame %s", std::string(name).c_str());
  setFrame(frame ? *frame : Frame{});
  // Comes last, because setFrame() has just put the texture's path here.
  m_pictureName = name;
}

void Sprite::setFrame(const Frame& frame) {
  m_frame = frame;
  m_pictureName = frame.texture ? frame.texture->path() : std::string();
  Node::setSize(frame.source.size());
}

// Thirds are measured on the frame shown now, so the frame has to be set first; a later frame
// leaves the cuts as they are.
void Sprite::setNineSlice(const Rect& middle) {
  const Size picture = m_frame.source.size();
  const Rect thirds{picture.width / 3, picture.height / 3, picture.width / 3, picture.height / 3};
  m_nineSlice = middle.width > 0 && middle.height > 0 ? middle : thirds;
}

void Sprite::draw(Canvas& canvas, const Look& look) {
  if (!m_frame.texture) return;
  if (m_nineSlice) return drawSlices(canvas, look);
  canvas.picture(*m_frame.texture, m_frame.source, localRect(), look, m_flip, isGrey());
}

namespace {

// One axis of a nine-slice: where the three parts begin and end, in the picture and on the stage.
struct Cuts {
  float source[4];
  float target[4];
};

Cuts cut(float pictureLength, float length, float before, float middle) {
  // Edges that reach beyond the picture are cut down, so the source cuts cannot run backwards.
  before = std::clamp(before, 0.0f, pictureLength);
  const float after = std::clamp(pictureLength - before - middle, 0.0f, pictureLength - before);
  // A length below that of both edges squeezes them.
  const float squeeze = before + after > length ? length / (before + after) : 1;
  // A picture of 30 with 10 before and 10 in the middle, shown at 100, gets the target cuts 0, 10,
  // 90, 100. Shown at 10, the squeeze is 0.5 and they are 0, 5, 5, 10: no middle is left.
  return {{0, before, pictureLength - after, pictureLength},
          {0, before * squeeze, length - after * squeeze, length}};
}

}  // namespace

void Sprite::drawSlices(Canvas& canvas, const Look& look) const {
  const Rect& source = m_frame.source;
  const Rect target = localRect();
  const Cuts x = cut(source.width, target.width, m_nineSlice->x, m_nineSlice->width);
  const Cuts y = cut(source.height, target.height, m_nineSlice->y, m_nineSlice->height);
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      const Rect from{source.x + x.source[column], source.y + y.source[row],
                      x.source[column + 1] - x.source[column], y.source[row + 1] - y.source[row]};
      Rect to{x.target[column], y.target[row], x.target[column + 1] - x.target[column],
              y.target[row + 1] - y.target[row]};
      if (to.width <= 0 || to.height <= 0 || from.width <= 0 || from.height <= 0) continue;
      // The picture counts from its top; a flip turns the whole, not each part in its place.
      if (m_flip.x) to.x = target.width - to.right();
      // Rows count from the top, but the stage has y up: at a height of 100 the top row, 0 to 10,
      // lands at 90. With a vertical flip it stays at 0, the bottom.
      if (!m_flip.y) to.y = target.height - to.top();
      to.x += target.x;
      to.y += target.y;
      canvas.picture(*m_frame.texture, from, to, look, m_flip, isGrey());
    }
  }
}

}  // namespace eng
