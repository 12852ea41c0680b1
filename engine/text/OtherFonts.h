#pragma once
// The machine's other fonts, for letters that the game's own ones lack. Nothing looks for them
// before the first such letter.

#include <string>
#include <vector>

namespace eng {

struct FontFile {
  std::string path;
  long face = 0;  // of a file with several
  auto operator<=>(const FontFile&) const = default;
};

// Those that have the letter, the best first: plain and bold like the game's, where there is one. A
// damaged file may be among them.
std::vector<FontFile> otherFontsWith(char32_t letter);

}  // namespace eng
