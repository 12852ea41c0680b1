#include "engine/text/Utf8.h"

namespace eng {
namespace {

constexpr Letter kInvalid{'?', 1, false};

bool isControl(char32_t code) {
  if (code == '\n' || code == '\r' || code == '\t') return false;
  // The last two code points of the first plane are no characters either.
  return code < 0x20 || (code >= 0x7f && code < 0xa0) || code == 0xfffe || code == 0xffff;
}

}  // namespace

Letter firstLetter(std::string_view text) {
  const auto lead = static_cast<unsigned char>(text[0]);
  if (lead < 0x80) return {lead, 1, true};
  const size_t bytes = lead >= 0xf0 ? 4 : lead >= 0xe0 ? 3 : 2;
  if (lead < 0xc2 || lead > 0xf4 || text.size() < bytes) return kInvalid;
  char32_t code = lead & (0x7f >> bytes);
  for (size_t i = 1; i < bytes; ++i) {
    const auto next = static_cast<unsigned char>(text[i]);
    if ((next & 0xc0) != 0x80) return kInvalid;
    code = code << 6 | (next & 0x3f);
  }
  constexpr char32_t kSmallest[] = {0, 0, 0x80, 0x800, 0x10000};
  const bool surrogate = code >= 0xd800 && code < 0xe000;
  if (code < kSmallest[bytes] || code > 0x10ffff || surrogate) return kInvalid;
  return {code, bytes, true};
}

std::string cleanUtf8(std::string_view text) {
  std::string clean;
  clean.reserve(text.size());
  while (!text.empty()) {
    const Letter letter = firstLetter(text);
    if (letter.valid && !isControl(letter.code))
      clean.append(text.substr(0, letter.bytes));
    else
      clean.push_back('?');
    text.remove_prefix(letter.bytes);
  }
  return clean;
}

}  // namespace eng
