#pragma once
// The glowing gate on the city's ground. The war map opens each time that the hero steps on it, and
// sets him down before it again.

#include "engine/armature/Armature.h"

class BattlePortal : public eng::Armature {
public:
  static constexpr char kFigure[] = "ut00076";

  BattlePortal();

  // Every frame. True when it has opened the war map.
  bool checkTransitGate(eng::Point hero);
  eng::Point placeBefore() const { return position() - eng::Point{0, 40}; }
  // It opens again also for a hero who still stands on it.
  void rearm() { m_isTriggered = false; }

private:
  bool m_isTriggered = false;
};
