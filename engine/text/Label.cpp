/*
 * Lays text out at once but draws it late: a change of text, font or area breaks the lines anew
 * and sets the size, while the picture is only marked out of date by a drawn scale of 0. The next
 * draw that is in sight makes it at the screen's scale, within limits, and keeps it until that
 * scale or the look changes. Labels made from a row of characters keep no such picture and copy
 * one cell for each byte of their text.
 */
#include "engine/text/Label.h"

#include <algorithm>
#include <utility>

#include "engine/app/View.h"
#include "engine/graphics/Canvas.h"
#include "engine/graphics/Frames.h"
#include "engine/text/TextLines.h"
#include "engine/text/TextPicture.h"

namespace eng {
namespace {

// Of the screens that texts are drawn for; on others they are stretched.
constexpr float kSmallestScale = 0.5f;
constexpr float kLargestScale = 2;
// Letters are whole pixels wide on each screen, so a line can come out longer than it was measured.
// Beyond this much it is squeezed.
constexpr float kMostOverhang = 2;

}  // namespace

Label::Label(std::string_view text, Font font) : m_text(text), m_font(std::move(font)) {
  Node::setAnchor({0.5f, 0.5f});
  layOut();
}

// Defaulted here, where TextLines is complete; the header only declares it, which is too little
// for the unique_ptr to delete it.
Label::~Label() = default;

void Label::setText(std::string_view text) {
  if (text == m_text) return;
  m_text = text;
  layOut();
}

void Label::setFont(const Font& font) {
  if (font == m_font) return;
  m_font = font;
  layOut();
}

void Label::setAlign(Align align, VerticalAlign vertical) {
  // Only the horizontal alignment is part of the picture; the vertical one merely moves it in
  // draw.
  if (align != m_align) m_drawnScale = 0;
  m_align = align;
  m_verticalAlign = vertical;
}

void Label::setArea(Size area) {
  if (area == m_area) return;
  m_area = area;
  layOut();
}

void Label::setOutline(Outline outline) {
  if (outline == m_outline) return;
  m_outline = outline;
  m_drawnScale = 0;
}

void Label::setShadow(Shadow shadow) {
  if (shadow == m_shadow) return;
  m_shadow = shadow;
  m_drawnScale = 0;
}

void Label::layOut() {
  m_lines = std::make_unique<TextLines>(breakIntoLines(m_text, m_font, m_area.width));
  m_drawnScale = 0;
  const Size text = m_lines->size();
  setSize({m_area.width > 0 ? m_area.width : text.width,
           m_area.height > 0 ? m_area.height : text.height});
}

void Label::drawPicture(float scale) {
  // The scale is noted even when no picture comes of it, so a text that cannot be drawn is not
  // tried again each frame.
  const TextPicture picture =
      drawText(*m_lines, m_font, m_align, m_outline, m_shadow, m_drawnScale = scale);
  m_picture = picture.surface ? make<Texture>(picture.surface, "") : nullptr;
  m_pixels = picture.pixels;
  m_border = static_cast<float>(picture.border) / scale;
  m_hasBacking = picture.hasBacking;
}

void Label::draw(Canvas& canvas, const Look& look) {
  const Rect own = localRect();
  const Rect reach{own.x - kMostBorder, own.y - kMostBorder, own.width + 2 * kMostBorder,
                   own.height + 2 * kMostBorder};
  if (!canvas.sees(reach, look.transform)) return;
  const float scale = std::clamp(view().scale(), kSmallestScale, kLargestScale);
  if (scale != m_drawnScale) drawPicture(scale);
  if (!m_picture) return;
  Size size = m_pixels * (1 / scale);
  size.width = std::min(size.width, m_lines->size().width + 2 * m_border + kMostOverhang);
  const float across = shareBefore(m_align);
  // The y axis points up, so Top needs the whole free height below the picture: with an area 100
  // high, a picture 44 high and a border of 2, it starts 58 above own.y and ends 102 above it, its
  // border just outside.
  const float up = 1 - shareBefore(m_verticalAlign);
  const Point corner{own.x - m_border + (own.width + 2 * m_border - size.width) * across,
                     own.y - m_border + (own.height + 2 * m_border - size.height) * up};
  const Rect place{canvas.onWholePixel(corner, look.transform), size};
  if (m_hasBacking) {
    // In its own colours: the label's colour is that of the letters.
    canvas.picture(*m_picture, {{0, m_pixels.height}, m_pixels}, place,
                   {look.transform, kWhite, look.opacity}, {}, isGrey());
  }
  canvas.picture(*m_picture, {{}, m_pixels}, place, look, {}, isGrey());
}

AtlasLabel::AtlasLabel(std::string_view text, std::string_view picture, Size item, char first)
    : m_item(item), m_first(first) {
  Node::setAnchor({0.5f, 0.5f});
  if (const auto frame = findPicture(picture)) m_frame = *frame;
  setText(text);
}

void AtlasLabel::setText(std::string_view text) {
  m_text = text;
  setSize({m_item.width * static_cast<float>(text.size()), m_item.height});
}

void AtlasLabel::draw(Canvas& canvas, const Look& look) {
  if (!m_frame.texture || m_item.width <= 0) return;
  const auto count = static_cast<int>(m_frame.source.width / m_item.width);
  Rect place{localRect().corner(), m_item};
  for (const char letter : m_text) {
    // Both are taken as unsigned, since char may be signed. With '0' first, '7' gives 7, and a
    // letter before '0' gives a negative index that the check below skips.
    const int index = static_cast<unsigned char>(letter) - static_cast<unsigned char>(m_first);
    const Rect part{m_frame.source.x + m_item.width * static_cast<float>(index), m_frame.source.y,
                    m_item.width, m_item.height};
    if (index >= 0 && index < count)
      canvas.picture(*m_frame.texture, part, place, look, {}, isGrey());
    // Skipped letters take their room as well, in keeping with the size.
    place.x += m_item.width;
  }
}

}  // namespace eng
