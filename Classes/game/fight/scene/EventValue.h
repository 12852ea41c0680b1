#pragma once
// The number that a fighter's event carries as its text.

#include <charconv>
#include <cstdint>

#include "engine/base/Object.h"

// 0 when it carries none.
inline uint64_t eventValue(const eng::Object* sender) {
  uint64_t value = 0;
  if (const auto* const text = dynamic_cast<const eng::Text*>(sender))
    std::from_chars(text->value.data(), text->value.data() + text->value.size(), value);
  return value;
}
