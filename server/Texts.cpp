/*
 * Decides which texts of players are fit to show, trims those that are not, and folds names for
 * comparison. All of it walks the UTF-8 text letter by letter. madeFit() holds the rules, and a
 * text is fit when madeFit() would leave it unchanged.
 */
#include "server/Texts.h"

#include <clocale>
#include <cwctype>

#include "Classes/rules/Limits.h"
#include "engine/text/Utf8.h"

namespace server {
namespace {

bool isControl(char32_t code) { return code < 0x20 || (code >= 0x7F && code < 0xA0); }

// Knows the letters of all scripts, whatever language the machine speaks. A machine without it
// knows A to Z.
locale_t allScripts() {
  static const locale_t scripts = [] {
    const locale_t all = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return all ? all : newlocale(LC_CTYPE_MASK, "C", nullptr);
  }();
  return scripts;
}

}  // namespace

bool isFitText(std::string_view text, size_t longest) { return madeFit(text, longest) == text; }

bool isFitName(std::string_view name) {
  if (!isFitText(name, rules::kLongestName)) return false;
  // Starting as if after a blank refuses a leading one; the last line refuses a trailing one and
  // the empty name. "A  B" fails at its second blank.
  bool isAfterBlank = true;
  while (!name.empty()) {
    const eng::Letter letter = eng::firstLetter(name);
    const bool isBlank = eng::isUnseen(letter.code);
    if (isBlank && (isAfterBlank || letter.code != ' ')) return false;
    isAfterBlank = isBlank;
    name.remove_prefix(letter.bytes);
  }
  return !isAfterBlank;
}

// By way of its capital, since a letter may have two small forms.
std::u32string withoutCapitals(std::string_view name) {
  const std::string joined = eng::withJoinedAccents(std::string(name));
  std::u32string small;
  for (std::string_view rest = joined; !rest.empty();) {
    const eng::Letter letter = eng::firstLetter(rest);
    small += towlower_l(towupper_l(letter.code, allScripts()), allScripts());
    rest.remove_prefix(letter.bytes);
  }
  return small;
}

std::string madeFit(std::string_view text, size_t longest) {
  std::string fit;
  while (!text.empty()) {
    const eng::Letter letter = eng::firstLetter(text);
    if (letter.valid && !isControl(letter.code)) {
      // Stops before a letter that does not fit whole: with room for 4 bytes, "abc" and a letter
      // of two bytes become "abc".
      if (fit.size() + letter.bytes > longest) break;
      fit += text.substr(0, letter.bytes);
    }
    text.remove_prefix(letter.bytes);
  }
  return eng::withoutUnseen(fit).empty() ? "" : fit;
}

}  // namespace server
