#pragma once
// The clock, and times as the panels show them.

#include <cstdint>
#include <ctime>
#include <string>

class TimeEx {
public:
  // Seconds since 1970.
  static int64_t getTimeVal();
  static std::tm getTime();
  // The start of the day of that time.
  static int64_t getTodayZeroTime(int64_t now);

  // A duration below one day: "hms" gives 01:02:05, "ms" 02:05.
  static std::string getStringTimeForInt(int seconds, const std::string& pattern);
  // A date out of the letters YMDhms, always in this order: "YMD" gives 2014/7/5.
  static std::string parseSecondToDate(int64_t seconds, const std::string& pattern);
  // A duration as its largest unit that the pattern names: "dhms" gives "3 h".
  static std::string getTimeStr(unsigned seconds, const std::string& pattern);
};
