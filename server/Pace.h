#pragma once
// Keeps one client from flooding those of others: it may tell so much in a row, and then so much a
// second. Whoever tells something keeps one in the session's memory.

#include <algorithm>
#include <cstdint>

#include "server/Clock.h"

namespace server {

class Pace {
public:
  Pace(int64_t inARow, int64_t perSecond) : m_inARow(inARow), m_perSecond(perSecond) {}

  // Counts one more, unless that would be too fast.
  bool admit() {
    const int64_t time = now();
    m_count = std::max<int64_t>(0, m_count - (time - m_lastTime) * m_perSecond);
    m_lastTime = time;
    if (m_count >= m_inARow) return false;
    ++m_count;
    return true;
  }

private:
  const int64_t m_inARow;
  const int64_t m_perSecond;
  int64_t m_count = 0;
  int64_t m_lastTime = 0;
};

// For what a client tells of a shared scene. Honest ones stay below one report a frame; a link that
// was stuck for ten seconds brings all of theirs at once.
struct ScenePace : Pace {
  ScenePace() : Pace(600, 60) {}
};

}  // namespace server
