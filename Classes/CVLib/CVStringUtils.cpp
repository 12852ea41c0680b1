/*
 * Edits texts in place and reads whole numbers strictly, with a reason for each failure.
 */
#include "Classes/CVLib/CVStringUtils.h"

#include <algorithm>
#include <cctype>
#include <charconv>

namespace CVLib {

size_t CVStringUtils::RemoveNot(std::string& text, std::string_view allowed) {
  return std::erase_if(text, [&](char c) { return allowed.find(c) == allowed.npos; });
}

std::string& CVStringUtils::MakeLower(std::string& text) {
  for (char& c : text) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  return text;
}

template <>
int CVStringUtils::StrToInt<int>(std::string_view text, ParseError* error) {
  ParseError ignored;
  ParseError& result = error ? *error : ignored;
  result = PARSE_EMPTY;
  if (text.empty()) return 0;

  // With blanks alone find_first_not_of gives npos, and min keeps the cut within the text.
  text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
  text.remove_suffix(text.size() - (text.find_last_not_of(' ') + 1));
  // from_chars takes no plus sign. "+-5" keeps its plus and so fails instead of becoming -5.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);

  result = PARSE_OK;
  if (text.empty() || text == "-") return 0;

  int value = 0;
  const char* const end = text.data() + text.size();
  const auto parsed = std::from_chars(text.data(), end, value);
  // Out of range holds for numbers too far below zero as well. "12a" stops before the end and is
  // not a number.
  if (parsed.ec == std::errc::result_out_of_range)
    result = PARSE_TOO_LARGE;
  else
    result = parsed.ec == std::errc() && parsed.ptr == end ? PARSE_OK : PARSE_NOT_A_NUMBER;
  return result == PARSE_OK ? value : 0;
}

}  // namespace CVLib
