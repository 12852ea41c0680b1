/*
 * Tracks the current run of kills and the longest one; a kill that breaks a run sets it to zero.
 */
#include "Classes/game/fight/scene/FightTally.h"

#include <algorithm>

namespace {
constexpr uint32_t kLongestGapSeconds = 3;
}

void KillCombo::countKill(float fightTime) {
  const auto second = static_cast<uint32_t>(fightTime);
  const bool isBroken = m_length > 0 && second - m_lastKillSecond > kLongestGapSeconds;
  m_length = isBroken ? 0 : m_length + 1;
  m_longest = std::max(m_longest, m_length);
  m_lastKillSecond = second;
}
