#pragma once
// The time of day and of the calendar. Tests set it; then it advances with their steps.

#include <cstdint>
#include <ctime>
#include <optional>

namespace eng {

class Clock {
public:
  // Seconds since 1970.
  int64_t now() const;
  // Milliseconds that only ever grow, for measuring.
  int64_t milliseconds() const;

  // Local calendar time both ways; weekdays begin with Sunday as 0.
  static std::tm calendar(int64_t seconds);
  static int64_t fromCalendar(std::tm calendar);

  // From now on the clock stands still but for advance().
  void set(int64_t seconds);
  void advance(double seconds);
  void followSystem() { m_set.reset(); }

private:
  std::optional<double> m_set;
};

Clock& clock();

}  // namespace eng
