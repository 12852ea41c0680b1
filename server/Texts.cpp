#include "server/Texts.h"

#include "Classes/rules/Limits.h"
#include "engine/text/Utf8.h"

namespace server {
namespace {

bool isControl(char32_t code) { return code < 0x20 || (code >= 0x7F && code < 0xA0); }

}  // namespace

bool isFitText(std::string_view text, size_t longest) { return madeFit(text, longest) == text; }

bool isFitName(std::string_view name) {
  return !name.empty() && !name.starts_with(' ') && !name.ends_with(' ') &&
         isFitText(name, rules::kLongestName);
}

std::string withoutCapitals(std::string_view name) {
  std::string small(name);
  for (char& letter : small) {
    if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter - 'A' + 'a');
  }
  return small;
}

std::string madeFit(std::string_view text, size_t longest) {
  std::string fit;
  while (!text.empty()) {
    const eng::Letter letter = eng::firstLetter(text);
    if (letter.valid && !isControl(letter.code)) {
      if (fit.size() + letter.bytes > longest) break;
      fit += text.substr(0, letter.bytes);
    }
    text.remove_prefix(letter.bytes);
  }
  return fit;
}

}  // namespace server
