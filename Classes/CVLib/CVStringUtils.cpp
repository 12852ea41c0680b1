#include "Classes/CVLib/CVStringUtils.h"

#include <algorithm>
#include <cctype>

namespace CVLib {

size_t CVStringUtils::RemoveNot(std::string& text, std::string_view allowed) {
  return std::erase_if(text, [&](char c) { return allowed.find(c) == allowed.npos; });
}

std::string& CVStringUtils::MakeLower(std::string& text) {
  for (char& c : text) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  return text;
}

}  // namespace CVLib
