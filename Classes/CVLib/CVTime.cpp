/*
 * Both classes get their calendar fields from eng::Clock::calendar.
 */
#include "Classes/CVLib/CVTime.h"

#include <iomanip>
#include <sstream>

#include "engine/app/Clock.h"

namespace CVLib {

std::string CVTime::Format(const char* format) const {
  const std::tm local = eng::Clock::calendar(m_seconds);
  std::ostringstream text;
  text << std::put_time(&local, format);
  return text.str();
}

bool CVTimeUtils::IsSameDay(int64_t a, int64_t b) {
  const std::tm day = eng::Clock::calendar(a);
  const std::tm other = eng::Clock::calendar(b);
  // tm_yday counts from the first of January, so the year must match too: day 40 comes in every
  // year.
  return day.tm_year == other.tm_year && day.tm_yday == other.tm_yday;
}

}  // namespace CVLib
