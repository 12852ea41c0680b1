#pragma once
// What may be done once a day may be done again after midnight, by the clock on the wall.

#include <cstdint>
#include <ctime>

namespace server {

// Different for moments of different days.
inline int64_t dayOf(std::time_t moment) {
  std::tm date{};
  localtime_r(&moment, &date);
  return date.tm_year * 366 + date.tm_yday;
}

inline int64_t today() { return dayOf(std::time(nullptr)); }

}  // namespace server
