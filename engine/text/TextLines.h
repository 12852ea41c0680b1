#pragma once
// A text as it stands in lines: broken at "\n" and, within a width, at blanks and between wide
// characters. A word that is wider than a line breaks between its letters.

#include <SDL_ttf.h>

#include <string>
#include <vector>

#include "engine/base/Types.h"
#include "engine/text/Label.h"

namespace eng {

struct TextLines {
  struct Line {
    std::string text;
    int width;  // in pixels
  };
  std::vector<Line> lines;
  int lineHeight = 0;

  Size size() const;
};

// The font's file at that size, opened once; a missing one is logged and stands for the default
// font. Null when there is not even that.
TTF_Font* openFont(const Font& font);

// A width of 0 breaks at "\n" only.
TextLines breakIntoLines(std::string_view text, const Font& font, float width);

}  // namespace eng
