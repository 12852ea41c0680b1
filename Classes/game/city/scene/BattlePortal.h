#pragma once
// The glowing gate on the city's ground. The war map opens each time that the hero steps on it.

#include "engine/armature/Armature.h"

class BattlePortal : public eng::Armature {
public:
  static constexpr char kFigure[] = "ut00076";

  BattlePortal();

  // Every frame.
  void checkTransitGate(eng::Point hero);
  // It opens again also for a hero who still stands on it.
  void rearm() { m_isTriggered = false; }

private:
  bool m_isTriggered = false;
};
