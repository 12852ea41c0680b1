#pragma once
// What may be done once a day may be done again after midnight, by the clock on the wall.

#include <cstdint>
#include <ctime>

namespace server {

// Another number every day.
inline int64_t today() {
  const std::time_t now = std::time(nullptr);
  std::tm date{};
  localtime_r(&now, &date);
  return date.tm_year * 366 + date.tm_yday;
}

}  // namespace server
