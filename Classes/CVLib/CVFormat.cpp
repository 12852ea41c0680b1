/*
 * fillText walks a text from left to right, copies what is plain and lets readConversion take
 * apart what follows a percent sign. The next argument tells through fits whether it suits the
 * conversion; shownAs then gives its bare characters, and padded adds sign and width. Arguments
 * are used strictly in order, one for each readable conversion. cutText stands apart and shortens
 * a finished text.
 */
#include "Classes/CVLib/CVFormat.h"

#include <algorithm>
#include <charconv>

namespace CVLib {
namespace {

constexpr std::string_view kNumberKinds = "diux";

bool isOneOf(char letter, std::string_view letters) {
  return letters.find(letter) != std::string_view::npos;
}

// One place to fill, such as "%-5lld".
struct Conversion {
  std::string_view whole;
  std::string_view flags;
  size_t width = 0;
  char kind = 0;
};

// When nothing but such letters is left, find_first_not_of gives npos and substr takes the whole
// rest.
std::string_view takeAll(std::string_view& rest, std::string_view letters) {
  const std::string_view taken = rest.substr(0, rest.find_first_not_of(letters));
  rest.remove_prefix(taken.size());
  return taken;
}

// The conversion that the text starts with; its kind is 0 when there is none.
Conversion readConversion(std::string_view text) {
  // The text must begin with a percent sign, which is skipped here. "%-5lld" gives the flags "-",
  // the width 5, the length "ll" and the kind d.
  std::string_view rest = text.substr(1);
  Conversion found;
  found.flags = takeAll(rest, "-+0");
  const std::string_view width = takeAll(rest, "0123456789");
  const std::string_view length = takeAll(rest, "l");
  // Nobody means to pad a label to a hundred places.
  if (rest.empty() || width.size() > 2 || length.size() > 2) return found;
  if (!isOneOf(rest[0], kNumberKinds) && !(length.empty() && isOneOf(rest[0], "sc"))) return found;
  std::from_chars(width.data(), width.data() + width.size(), found.width);
  found.kind = rest[0];
  found.whole = text.substr(0, text.size() - rest.size() + 1);
  return found;
}

std::string padded(std::string shown, const Conversion& place) {
  const bool isNumber = isOneOf(place.kind, kNumberKinds);
  if (isNumber && isOneOf('+', place.flags) && shown[0] != '-') shown.insert(0, 1, '+');
  if (shown.size() >= place.width) return shown;
  const size_t missing = place.width - shown.size();
  if (isOneOf('-', place.flags)) return shown.append(missing, ' ');
  if (!isNumber || !isOneOf('0', place.flags)) return shown.insert(0, missing, ' ');
  // Zeros go behind the sign, so -7 at width 5 becomes -0007.
  return shown.insert(isOneOf(shown[0], "+-") ? 1 : 0, missing, '0');
}

}  // namespace

std::string FormatArgument::digitsOf(long long number) { return std::to_string(number); }
std::string FormatArgument::digitsOf(unsigned long long number) { return std::to_string(number); }

bool FormatArgument::fits(char conversion) const {
  if (conversion == 's') return true;
  return m_kind == (conversion == 'c' ? LETTER : NUMBER);
}

std::string FormatArgument::shownAs(char conversion) const {
  // m_bits was made at the argument's own width, so an int of -1 shows as 4294967295 here.
  if (conversion == 'u') return digitsOf(m_bits);
  if (conversion != 'x') return m_text;
  char digits[16];
  const auto end = std::to_chars(digits, digits + sizeof digits, m_bits, 16).ptr;
  return std::string(digits, end);
}

std::string fillText(std::string_view text, std::initializer_list<FormatArgument> arguments) {
  std::string filled;
  const FormatArgument* next = arguments.begin();
  while (!text.empty()) {
    const size_t plain = std::min(text.find('%'), text.size());
    filled += text.substr(0, plain);
    text.remove_prefix(plain);
    if (text.empty()) break;

    if (text.starts_with("%%")) {
      filled += '%';
      text.remove_prefix(2);
      continue;
    }
    const Conversion place = readConversion(text);
    // An unreadable conversion gives up only its percent sign and uses no argument; what follows
    // is scanned again.
    const size_t length = place.kind ? place.whole.size() : 1;
    if (!place.kind || next == arguments.end()) {
      filled += text.substr(0, length);
    } else {
      // An argument of the wrong kind is passed over, so that the later ones keep their places.
      filled += next->fits(place.kind) ? padded(next->shownAs(place.kind), place)
                                       : std::string(place.whole);
      ++next;
    }
    text.remove_prefix(length);
  }
  return filled;
}

// A byte of the form 10xxxxxx continues a UTF-8 character, so the limit moves back until the first
// byte cut off begins one. With limit 2, a single character of three bytes goes entirely.
std::string cutText(std::string text, size_t limit) {
  if (text.size() <= limit) return text;
  while (limit > 0 && (text[limit] & 0xC0) == 0x80) --limit;
  text.resize(limit);
  return text;
}

}  // namespace CVLib
