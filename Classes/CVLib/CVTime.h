#pragma once
// Points in time, in seconds since 1970, on the local calendar.

#include <cstdint>
#include <string>

namespace CVLib {

class CVTime {
public:
  explicit CVTime(int64_t seconds) : m_seconds(seconds) {}
  // As strftime does; empty when it cannot.
  std::string Format(const char* format) const;

private:
  int64_t m_seconds;
};

class CVTimeUtils {
public:
  static bool IsSameDay(int64_t a, int64_t b);
};

}  // namespace CVLib
