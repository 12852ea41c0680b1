#pragma once
// What players write for others to read: names, notices, chat lines. Lengths are in bytes; see
// Classes/rules/Limits.h.

#include <string>
#include <string_view>

namespace server {

// Whether it is valid UTF-8 without control characters, and not too long. It may be empty, but does
// not consist of blanks.
bool isFitText(std::string_view text, size_t longest);

// The same for a name, which is not empty. Its words stand one blank apart, and nothing else in it
// is unseen: two names never differ by that alone.
bool isFitName(std::string_view name);

// To find a name whatever its capitals, in any script, and whichever way its accents were typed.
// Only to be compared with another one.
std::u32string withoutCapitals(std::string_view name);

// For a text that must not be refused: its fit letters, as many as there is room for. Nothing is
// left of one that is blank.
std::string madeFit(std::string_view text, size_t longest);

}  // namespace server
