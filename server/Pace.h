#pragma once
// Keeps one client from flooding the others with news. Each kind of news has a pace of its own for
// each player, which a new login does not start afresh:
//
//   require(admitNews<ChatPace>(call), Reason::TOO_FAST);

#include <algorithm>
#include <cstdint>
#include <map>
#include <utility>

#include "server/Call.h"
#include "server/Clock.h"

namespace server {

class Pace {
public:
  struct Limits {
    int64_t inARow;
    int64_t perSecond;
  };
  explicit Pace(Limits limits) : m_limits(limits) {}

  // Counts one more, unless that would be too fast.
  bool admit() {
    const int64_t time = now();
    const int64_t seconds = std::max<int64_t>(0, time - std::exchange(m_lastTime, time));
    m_count = std::max<int64_t>(0, m_count - seconds * m_limits.perSecond);
    if (m_count >= m_limits.inARow) return false;
    ++m_count;
    return true;
  }

private:
  const Limits m_limits;
  int64_t m_count = 0;
  int64_t m_lastTime = 0;
};

// For what a client tells of a shared scene. Honest ones stay below one report a frame; a link that
// was stuck for ten seconds brings all of theirs at once.
struct ScenePace : Pace {
  ScenePace() : Pace({.inARow = 600, .perSecond = 60}) {}
};

template <class Kind>
bool admitNews(Turn& turn, const Session& sender) {
  return turn.memory().of<std::map<uint32_t, Kind>>()[sender.uin].admit();
}
template <class Kind>
bool admitNews(Call& call) {
  return admitNews<Kind>(call, call.session);
}

}  // namespace server
