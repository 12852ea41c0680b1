#include "engine/text/Utf8.h"

#include <glib.h>

#include <algorithm>
#include <memory>

namespace eng {
namespace {

constexpr Letter kInvalid{'?', 1, false};

bool isControl(char32_t code) {
  if (code == '\n' || code == '\r' || code == '\t') return false;
  // The last two code points of the first plane are no characters either.
  return code < 0x20 || (code >= 0x7f && code < 0xa0) || code == 0xfffe || code == 0xffff;
}

// Unicode's white space, what it has drawn as nothing, and the letters that are empty by design.
struct Range {
  char32_t first, last;
};
constexpr Range kUnseen[] = {
    {0x0000, 0x0020},    // controls and the blank
    {0x007f, 0x00a0},    // more of them, and the one that breaks no line
    {0x00ad, 0x00ad},    // a hyphen only where a line breaks
    {0x034f, 0x034f},    // joins letters for sorting
    {0x061c, 0x061c},    // direction
    {0x115f, 0x1160},    // Korean fillers
    {0x1680, 0x1680},    // the Ogham blank
    {0x17b4, 0x17b5},    // Khmer vowels that are not written
    {0x180b, 0x180f},    // Mongolian variants
    {0x2000, 0x200f},    // blanks, joiners, direction
    {0x2028, 0x202f},    // line breaks, direction, a narrow blank
    {0x205f, 0x206f},    // a blank of formulas, and their unseen operators
    {0x2800, 0x2800},    // Braille without a dot
    {0x3000, 0x3000},    // the wide blank
    {0x3164, 0x3164},    // a Korean filler
    {0xfe00, 0xfe0f},    // variants, of emoji as well
    {0xfeff, 0xfeff},    // the mark at the beginning of a file
    {0xffa0, 0xffa0},    // a Korean filler
    {0xfff0, 0xfffb},    // notes between the lines
    {0x1bca0, 0x1bca3},  // shorthand's joiners
    {0x1d159, 0x1d159},  // a note without a head
    {0x1d173, 0x1d17a},  // beams and slurs
    {0xe0000, 0xe0fff},  // tags and more variants
};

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

std::string withJoinedAccents(const std::string& text) {
  const auto bytes = static_cast<gssize>(text.size());
  if (!g_utf8_validate(text.data(), bytes, nullptr)) return text;
  const std::unique_ptr<gchar, decltype(&g_free)> joined(
      g_utf8_normalize(text.data(), bytes, G_NORMALIZE_NFC), &g_free);
  return joined ? joined.get() : text;
}

bool isUnseen(char32_t code) {
  const auto* const range = std::ranges::lower_bound(kUnseen, code, {}, &Range::last);
  return range != std::end(kUnseen) && code >= range->first;
}

std::string withoutUnseen(std::string_view text) {
  std::string seen;
  while (!text.empty()) {
    const Letter letter = firstLetter(text);
    if (!isUnseen(letter.code)) seen.append(text.substr(0, letter.bytes));
    text.remove_prefix(letter.bytes);
  }
  return seen;
}

}  // namespace eng
