#pragma once
// Small operations on texts.

#include <string>
#include <string_view>

namespace CVLib {

class CVStringUtils {
public:
  // Removes every character that is not allowed; answers how many there were.
  static size_t RemoveNot(std::string& text, std::string_view allowed);
  static std::string& MakeLower(std::string& text);
};

}  // namespace CVLib
