#pragma once
// The text of a figure's key frame holds one event or several: "hit_key;shake_screen".

#include <algorithm>
#include <string_view>

// The frame at which a bullet, a skill's effect or a trap hurts.
inline constexpr std::string_view kHitKey = "hit_key";

template <class Visit>
void forEachKey(std::string_view text, Visit visit) {
  for (size_t start = 0; start < text.size();) {
    const size_t end = std::min(text.find(';', start), text.size());
    if (end > start) visit(text.substr(start, end - start));
    start = end + 1;
  }
}

inline bool hasKey(std::string_view text, std::string_view key) {
  bool found = false;
  forEachKey(text, [&](std::string_view one) { found = found || one == key; });
  return found;
}
