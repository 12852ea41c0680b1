#pragma once
// Small operations on texts.

#include <string>
#include <string_view>

namespace CVLib {

enum ParseError { PARSE_OK = 0, PARSE_EMPTY = -1, PARSE_NOT_A_NUMBER = -2, PARSE_TOO_LARGE = -3 };

class CVStringUtils {
public:
  // Removes every character that is not allowed; answers how many there were.
  static size_t RemoveNot(std::string& text, std::string_view allowed);
  static std::string& MakeLower(std::string& text);
  // A whole decimal number with blanks around it; blanks or a sign alone are a 0. Anything else is
  // 0, too, and tells why.
  template <class T>
  static T StrToInt(std::string_view text, ParseError* error = nullptr);
};

template <>
int CVStringUtils::StrToInt<int>(std::string_view text, ParseError* error);

}  // namespace CVLib
