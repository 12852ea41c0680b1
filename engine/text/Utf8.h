#pragma once
// Walks a text letter by letter, whatever bytes it holds.

#include <cstddef>
#include <string>
#include <string_view>

namespace eng {

struct Letter {
  char32_t code;
  size_t bytes;
  bool valid;  // else this one byte belongs to no letter
};

// The first letter of a text that is not empty.
Letter firstLetter(std::string_view text);

// The text with invalid UTF-8 and control characters (but line feeds, carriage returns and tabs)
// replaced by "?".
std::string cleanUtf8(std::string_view text);

// One letter for each that came as two, a plain one and its accent: some keyboards send those, and
// fonts have hardly any accents. Not for mark-up, whose brackets can be joined, too. Invalid UTF-8
// stays as it is.
std::string withJoinedAccents(const std::string& text);

// Whether nothing is seen of a letter: blanks of every width, signs that join others or tell their
// direction, fillers.
bool isUnseen(char32_t code);

// Empty for a text of which nothing is seen.
std::string withoutUnseen(std::string_view text);

}  // namespace eng
