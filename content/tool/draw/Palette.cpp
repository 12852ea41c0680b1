/*
 * Keeps named colours and works out variations of them on demand. add fills the map from
 * description lines; find looks up the leading name and then applies the changes behind it from
 * left to right.
 */
#include "content/tool/draw/Palette.h"

#include <charconv>
#include <cstdint>

namespace content {

namespace {

constexpr Colour kLight{1, 0.97, 0.86, 1};
constexpr Colour kShade{0.16, 0.09, 0.30, 1};

// 0 percent keeps the colour and 100 reaches the target; the opacity stays that of "from". Black
// made 10 percent lighter is 0.1, 0.097, 0.086.
Colour mix(Colour from, Colour to, double percent) {
  const double t = percent / 100;
  return {from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
          from.a};
}

}  // namespace

Colour lighter(Colour colour, double percent) { return mix(colour, kLight, percent); }
Colour darker(Colour colour, double percent) { return mix(colour, kShade, percent); }

void Palette::add(const Line& line) {
  if (line.words.size() != 2) fail(line, "colour NAME rrggbb");
  const std::string& hex = line.words[1].text;
  uint32_t value = 0;
  const char* end = hex.data() + hex.size();
  // The end pointer shows whether all six characters were hex digits.
  if (hex.size() != 6 || std::from_chars(hex.data(), end, value, 16).ptr != end) {
    fail(line, "a colour as rrggbb, not \"" + hex + "\"");
  }
  const auto part = [value](int shift) { return ((value >> shift) & 0xff) / 255.0; };
  // A name given again replaces the earlier colour.
  m_colours[line.words[0].text] = {part(16), part(8), part(0), 1};
}

Colour Palette::find(const Line& line, std::string_view text) const {
  const size_t nameEnd = std::min(text.find_first_of("+-@"), text.size());
  const auto found = m_colours.find(std::string(text.substr(0, nameEnd)));
  if (found == m_colours.end()) fail(line, "a colour, not \"" + std::string(text) + "\"");

  Colour colour = found->second;
  // "yellow-20@50" darkens by 20, then halves the opacity. Opacities multiply: @50@50 leaves a
  // quarter.
  for (size_t at = nameEnd; at < text.size();) {
    const char change = text[at++];
    double percent = 0;
    const auto [end, error] = std::from_chars(text.data() + at, text.data() + text.size(), percent);
    if (error != std::errc()) fail(line, "a number after \"" + std::string(1, change) + "\"");
    at = end - text.data();
    if (change == '+') {
      colour = lighter(colour, percent);
    } else if (change == '-') {
      colour = darker(colour, percent);
    } else if (change == '@') {
      colour.a *= percent / 100;
    } else {
      fail(line, "+N, -N or @N after a colour");
    }
  }
  return colour;
}

}  // namespace content
