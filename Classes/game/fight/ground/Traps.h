#pragma once
// The traps of a fight. They hurt by putting their buff on those who stand in them at the key frame
// of their attack.

#include "Classes/game/fight/Battlefield.h"
#include "Classes/game/fight/rules/Cadence.h"

class CSceneTrap;
struct CTrapObj;

class Traps {
public:
  explicit Traps(Battlefield& field);
  ~Traps();

  // Puncture traps belong to the whole section: they are added at its start, whatever line their
  // placement names.
  static bool isPuncture(const CTrapObj& placement);
  // Any kind of trap. What lies there from the start does not emerge.
  void addSceneTrap(const CTrapObj& placement, bool fromStart);

  void updateSceneTraps(float seconds);
  void clearAllTraps();

  const LiveList<CSceneTrap>& getSceneTraps() const { return m_traps; }

private:
  void feel(CSceneTrap& trap);
  void handleSceneTrapHitKeyEvent(CSceneTrap& trap);
  void removeTrap(CSceneTrap& trap);

  Battlefield& m_field;
  LiveList<CSceneTrap> m_traps;
  Cadence m_cadence{3};
};
