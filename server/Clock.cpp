#include "server/Clock.h"

#include <algorithm>
#include <ctime>
#include <utility>

namespace server {
namespace {

constexpr int kFirstWeekday = 4;  // 1970 began on a Thursday

std::function<int64_t()>& replacement() {
  static std::function<int64_t()> clock;
  return clock;
}

// Seconds since 1970 by the clock on the wall.
int64_t wallTime(std::time_t time) {
  tzset();  // the machine may have travelled: localtime_r() alone keeps the first zone
  std::tm date{};
  localtime_r(&time, &date);
  return time + date.tm_gmtoff;
}

}  // namespace

int64_t now() { return replacement() ? replacement()() : std::time(nullptr); }

uint32_t secondsUntil(int64_t time) {
  return static_cast<uint32_t>(std::max<int64_t>(time - now(), 0));
}

int64_t atMostAhead(int64_t time, int64_t seconds) { return std::min(time, now() + seconds); }

int64_t today() { return dayOf(now()); }

int64_t dayOf(int64_t time) { return wallTime(time) / kSecondsOfDay; }

int64_t midnightOf(int64_t day) {
  const std::time_t wall = day * kSecondsOfDay;
  std::tm date{};
  gmtime_r(&wall, &date);
  date.tm_isdst = -1;  // whatever holds on that day
  return std::mktime(&date);
}

int64_t timeOfDay() { return wallTime(now()) % kSecondsOfDay; }

int weekdayOf(int64_t day) { return static_cast<int>((day + kFirstWeekday) % 7); }

void setClock(std::function<int64_t()> clock) { replacement() = std::move(clock); }

}  // namespace server
