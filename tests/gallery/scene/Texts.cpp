/*
 * Shows the ways to draw text in one box: bytes beyond ASCII, outline, shadow, fonts, wrapped
 * columns and digits from a picture. The helper places each label at a common left edge, and
 * addTexts then changes what differs.
 */
#include "engine/text/Label.h"
#include "tests/gallery/scene/Gallery.h"

namespace gallery {
namespace {

using namespace eng;

Ref<Label> text(Node& box, float y, const char* words, const Font& font = {}) {
  const auto label = make<Label>(words, font);
  label->setAnchor({0, 0.5f});
  label->setPosition(Point{24, y});
  box.add(label);
  return label;
}

}  // namespace

void addTexts(ui::Layout& box) {
  // The byte FF occurs nowhere in valid UTF-8. The space after each last escape matters, since a
  // hex digit there would be read as part of it.
  text(box, 285, "Plain, with \xC3\xA9\xC3\xBC\xC3\x9F and a broken \xFF byte");
  text(box, 255, "Outline of 0.8 and colour", {"", 26})->setOutline({0.8f, {200, 60, 0}});
  const auto shadow = text(box, 220, "Shadow", {"fonts/vondufont.ttf", 30});
  shadow->setShadow({{3, -3}, 1, 1});
  shadow->setColor({50, 255, 5});
  text(box, 185, "0123456789 : + - / %", {"fonts/04b_03b.ttf", 26});

  float left = 24;
  for (const Align align : {Align::Left, Align::Center, Align::Right}) {
    const auto column = text(box, 110, "These words break where their column ends", {"", 18});
    column->setArea({115, 0});
    column->setAlign(align);
    // Replaces the place that the helper gave. The columns begin at 24, 154 and 284, which leaves
    // 15 between widths of 115.
    column->setPosition(Point{left, 115});
    left += 130;
  }

  // In ASCII the colon follows '9', so it is the eleventh character counted from '0'.
  const auto digits =
      make<AtlasLabel>("12:34", "ui_v2/numbers/atlas_digits.png", Size{19, 30}, '0');
  digits->setPosition(Point{80, 35});
  box.add(digits);
  text(box, 35, "Right below its size")->setPosition(Point{150, 35});
}

}  // namespace gallery
