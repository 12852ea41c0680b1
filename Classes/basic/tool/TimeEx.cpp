/*
 * Reads the engine's clock and turns seconds into the texts that panels show. Calendar dates go
 * through eng::Clock, while durations are split by plain division. A pattern is a set of unit
 * letters: two of the formatters only ask whether a letter occurs in it, but getTimeStr() walks it
 * in its own order.
 */
#include "Classes/basic/tool/TimeEx.h"

#include <cstdio>

#include "Classes/basic/table/Text.h"
#include "engine/app/Clock.h"

namespace {

bool names(const std::string& pattern, char unit) { return pattern.find(unit) != pattern.npos; }

}  // namespace

int64_t TimeEx::getTimeVal() { return eng::clock().now(); }

std::tm TimeEx::getTime() { return eng::Clock::calendar(getTimeVal()); }

// Splits the time into calendar fields, clears hour, minute and second, and joins them again, so
// the day's start follows the engine's calendar.
int64_t TimeEx::getTodayZeroTime(int64_t now) {
  std::tm today = eng::Clock::calendar(now);
  today.tm_hour = today.tm_min = today.tm_sec = 0;
  return eng::Clock::fromCalendar(today);
}

std::string TimeEx::getStringTimeForInt(int seconds, const std::string& pattern) {
  constexpr int kDay = 86400;
  // The second modulo lifts a negative rest into the day: -1 becomes 86399, which is 23:59:59.
  const int ofDay = (seconds % kDay + kDay) % kDay;
  const struct {
    char unit;
    int value;
  } parts[] = {{'h', ofDay / 3600}, {'m', ofDay / 60 % 60}, {'s', ofDay % 60}};

  std::string text;
  for (const auto& part : parts) {
    if (!names(pattern, part.unit)) continue;
    // Seconds get a colon even when they come first: "s" alone gives ":05".
    if (!text.empty() || part.unit == 's') text += ':';
    // Adding 100 and dropping the first digit pads to two places: 5 becomes "105", then "05".
    text += std::to_string(part.value + 100).substr(1);
  }
  return text;
}

std::string TimeEx::parseSecondToDate(int64_t seconds, const std::string& pattern) {
  const std::tm date = eng::Clock::calendar(seconds);
  std::string text;
  // A std::tm counts years from 1900 and months from 0.
  if (names(pattern, 'Y')) text += std::to_string(date.tm_year + 1900);
  if (names(pattern, 'M')) text += "/" + std::to_string(date.tm_mon + 1);
  if (names(pattern, 'D')) text += "/" + std::to_string(date.tm_mday);
  if (names(pattern, 'h')) text += "/" + std::to_string(date.tm_hour);
  if (names(pattern, 'm')) text += "/" + std::to_string(date.tm_min);
  if (names(pattern, 's')) text += "/" + std::to_string(date.tm_sec);
  return text;
}

std::string TimeEx::getTimeStr(unsigned seconds, const std::string& pattern) {
  const struct {
    char unit;
    unsigned value;
    int noun;
  } parts[] = {{'d', seconds / 86400, 1001},
               {'h', seconds % 86400 / 3600, 1002},
               {'m', seconds % 3600 / 60, 1003}};
  constexpr int kSecondNoun = 1004;

  std::string text;
  for (const char unit : pattern) {
    for (const auto& part : parts) {
      // The first unit above zero ends the search: 10800 with "dhms" skips the days and returns 3
      // with the hour noun.
      if (part.unit == unit && part.value > 0)
        return text + std::to_string(part.value) + NounStr(part.noun);
    }
    // Zero seconds are written only when there is no other text, so 0 still shows as a number.
    if (unit == 's' && (seconds % 60 > 0 || text.empty()))
      text += std::to_string(seconds % 60) + NounStr(kSecondNoun);
  }
  return text;
}
