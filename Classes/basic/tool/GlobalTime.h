#pragma once
// The local clock as the main loop samples it, about once a second. Notices when a day begins on
// the server.

#include <cstdint>

class GlobalTime {
public:
  static void updateTime();

  static inline int64_t m_iNowTime = 0;
  static inline int64_t m_uLastTime = 0;       // the last second that the notifications were told
  static inline int64_t m_uTodayZeroTime = 0;  // when today began; 0 until the first sample
};
