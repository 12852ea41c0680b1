#pragma once
// The pickups and pools that lie on the ground of a fight. Maps place them; monsters, props and
// skills leave them behind. In each frame they act on whoever stands on them.

#include "Classes/game/fight/Battlefield.h"
#include "Classes/game/fight/rules/Cadence.h"

class CSceneBuff;
struct CFloorBuffObj;

class FloorBuffs {
public:
  explicit FloorBuffs(Battlefield& field);
  ~FloorBuffs();

  // As a map places it. What lies there from the start does not emerge.
  void addFloorBuff(const CFloorBuffObj& placement, bool fromStart);
  // A row of FloorBuffCfg, weapons too. Nothing is laid beside the present section.
  void addFloorBuff(uint32_t id, uint32_t party, eng::Point place, bool fromStart = false);
  // Shown above the ring of weapons, whatever it gives.
  void addWeaponBuff(uint32_t id, uint32_t party, eng::Point place);

  void updateSceneBuffs(float seconds);
  // Also takes back what somebody has just picked up: that lies there until it has vanished.
  void clearAllBuffs();

  const LiveList<CSceneBuff>& getSceneBuffs() const { return m_buffs; }

private:
  void lay(CSceneBuff& buff, eng::Point place, bool fromStart);
  void offer(CSceneBuff& buff);
  void touch(CSceneBuff& buff, CQStageEntity& fighter);
  // For all who have it from there.
  void endEffect(const CSceneBuff& buff);
  void removeFloorBuff(CSceneBuff& buff);

  Battlefield& m_field;
  LiveList<CSceneBuff> m_buffs;
  Cadence m_cadence{3};
};
