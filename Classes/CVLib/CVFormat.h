#pragma once
// Fills texts that come from tables or the server, which must never reach printf:
//   CVLib::cutText(CVLib::formatText(TextStr(1601), level), 99)
// %d %i %u %x %s %c %lld %llu and %%, with the flags - + 0 and a width, take the arguments in
// order. What cannot be filled stays in the text as it is.

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>

namespace CVLib {

// One argument: a text, a letter or a whole number.
class FormatArgument {
public:
  FormatArgument(const char* text) : m_text(text ? text : "") {}
  FormatArgument(std::string_view text) : m_text(text) {}
  FormatArgument(const std::string& text) : m_text(text) {}
  FormatArgument(char letter) : m_kind(LETTER), m_text(1, letter) {}
  template <std::integral Number>
  FormatArgument(Number number)
      : m_kind(NUMBER),
        m_text(digitsOf(static_cast<Widest<Number>>(number))),
        m_bits(static_cast<std::make_unsigned_t<Number>>(number)) {}

  // What the conversion ('d', 's', ...) shows of it; nothing when it cannot take it.
  std::string shownAs(char conversion) const;
  bool fits(char conversion) const;

private:
  template <class Number>
  using Widest = std::conditional_t<std::is_signed_v<Number>, long long, unsigned long long>;
  static std::string digitsOf(long long number);
  static std::string digitsOf(unsigned long long number);

  enum Kind { TEXT, LETTER, NUMBER };
  Kind m_kind = TEXT;
  std::string m_text;
  unsigned long long m_bits = 0;
};

std::string fillText(std::string_view text, std::initializer_list<FormatArgument> arguments);

template <class... Arguments>
std::string formatText(std::string_view text, const Arguments&... arguments) {
  return fillText(text, {FormatArgument(arguments)...});
}

// At most so many bytes of a text, cut between two characters.
std::string cutText(std::string text, size_t limit);

}  // namespace CVLib
