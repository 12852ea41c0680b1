#pragma once
// A text as it stands in lines: broken at "\n" and, within a width, at blanks and between wide
// characters. A word that is wider than a line breaks between its letters.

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

// A width of 0 breaks at "\n" only.
TextLines breakIntoLines(std::string_view text, const Font& font, float width);

}  // namespace eng
