/*
 * Answers from the system's clocks until a time is set, then from that stored time alone.
 */
#include "engine/app/Clock.h"

#include <chrono>

namespace eng {

int64_t Clock::now() const {
  return m_set ? static_cast<int64_t>(*m_set) : static_cast<int64_t>(std::time(nullptr));
}

int64_t Clock::milliseconds() const {
  // The stored time keeps fractions: at 1.5, this answers 1500 while now() answers 1.
  if (m_set) return static_cast<int64_t>(*m_set * 1000);
  // Unlike the time of day, this clock never jumps back; its zero point is not 1970.
  const auto sinceStart = std::chrono::steady_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::milliseconds>(sinceStart).count();
}

std::tm Clock::calendar(int64_t seconds) {
  const auto time = static_cast<std::time_t>(seconds);
  std::tm calendar{};
  localtime_r(&time, &calendar);
  return calendar;
}

int64_t Clock::fromCalendar(std::tm calendar) {
  calendar.tm_isdst = -1;  // let the system find out
  return static_cast<int64_t>(std::mktime(&calendar));
}

void Clock::set(int64_t seconds) { m_set = static_cast<double>(seconds); }

void Clock::advance(double seconds) {
  // Without a set time this does nothing.
  if (m_set) *m_set += seconds;
}

Clock& clock() {
  static auto* const instance = new Clock;
  return *instance;
}

}  // namespace eng
