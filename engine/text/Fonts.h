#pragma once
// Opens the fonts that texts are written in, and shares a line out among them: a letter that a font
// lacks is drawn by another font of the machine. One that no font has becomes the font's sign for
// it.

#include <SDL_ttf.h>

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/Label.h"

namespace eng {

// The font's file at that size, opened once; a missing one is logged and stands for the default
// font. Null when there is not even that.
TTF_Font* openFont(const Font& font);

// A part of a line that one font draws.
struct Run {
  TTF_Font* font;
  std::string text;
  size_t letters = 0;
};

// Nearly always a single one. All stand on the same baseline.
std::vector<Run> runsOf(std::string_view line, const Font& font);

// The text without the letters that no font has.
std::string withoutUnknown(std::string_view text, const Font& font);

}  // namespace eng
