#pragma once
// Reads marked-up text (<txt color="ff0000">Hi &amp; bye</txt>) and calls back for what it finds.
// One run of characters comes in one piece, with its entities decoded.

#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace eng {

struct MarkupEvents {
  std::function<void(const std::string& element,
                     const std::map<std::string, std::string>& attributes)>
      begin;
  std::function<void(const std::string& element)> end;
  std::function<void(const std::string& text)> characters;
};

// False when the text is broken; what stands before the fault has been delivered. Control
// characters and invalid UTF-8 count as "?".
bool parseMarkup(std::string_view text, const MarkupEvents& events);

}  // namespace eng
