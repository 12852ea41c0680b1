#pragma once
// What a fight has counted so far. The scene's parts count; the modes judge and report by it.

#include <cstdint>

// Kills that follow each other within three seconds. A later one ends the combo, and only the kill
// after that begins a new one.
class KillCombo {
public:
  void countKill(float fightTime);
  uint32_t longest() const { return m_longest; }

private:
  uint32_t m_length = 0;
  uint32_t m_longest = 0;
  uint32_t m_lastKillSecond = 0;
};

struct FightTally {
  uint32_t kills = 0;
  KillCombo combo;
  uint32_t evolutionUses = 0;
  uint32_t medicineUses = 0;
  uint32_t bulletRefills = 0;
  uint32_t relives = 0;
};
