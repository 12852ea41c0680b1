#pragma once
// The server's one clock. Days begin at this machine's local midnight.
//   if (now() >= war.end) ...
//   setClock([&] { return seconds; });  // a test

#include <cstdint>
#include <functional>

namespace server {

constexpr int64_t kSecondsOfDay = 24 * 60 * 60;

// Seconds since 1970.
int64_t now();
// 0 when that time has come.
uint32_t secondsUntil(int64_t time);
// For a stored moment that can lie only so far ahead: one beyond that was noted before the clock
// was set back, and would be waited for too long.
int64_t atMostAhead(int64_t time, int64_t seconds = 0);

// Days since 1970, without gaps: another number after every local midnight.
int64_t today();
int64_t dayOf(int64_t time);
// When that day begins; midnightOf(today() + 1) is the coming midnight.
int64_t midnightOf(int64_t day);
// What the clock on the wall shows, in seconds since 0:00.
int64_t timeOfDay();
// Sunday is 0.
int weekdayOf(int64_t day);

// An empty function gives the machine's clock back.
void setClock(std::function<int64_t()> clock);

}  // namespace server
