#pragma once
// Which lines of the log tell of something missing or broken.

#include <algorithm>
#include <string_view>

namespace kit {

inline bool isComplaint(std::string_view line) {
  constexpr std::string_view kSigns[] = {
      "[engine]",       "[missing]",       "[fetal error]",  "parse VLogicSvr2CliMsg fail",
      "fail to encode", "[server] failed", "refused: 100108"};
  return std::ranges::any_of(kSigns, [&](auto sign) { return line.find(sign) != line.npos; });
}

}  // namespace kit
