#pragma once
// All that the AI asks of a fight scene.

#include "Classes/basic/tool/LiveList.h"
#include "engine/base/Types.h"

class CMainHero;
class CQStageEntity;

class AIStage {
public:
  virtual const LiveList<CQStageEntity>& getStageEntities() const = 0;
  virtual CMainHero* getMainHero() const = 0;
  // Where fighters may be: the section, as high as the ground that can be walked on.
  virtual eng::Rect getStageRect() const = 0;
  // The part of that ground which is on the screen.
  virtual eng::Rect getPlayerVisibleSize() const = 0;
  virtual float gridHeight() const = 0;
  virtual bool isPointCanWalk(eng::Point point) const = 0;

  // Sends it there, around what blocks the way.
  virtual void walkFighterTo(CQStageEntity& fighter, eng::Point target) = 0;
  virtual void removeFighter(CQStageEntity& fighter) = 0;
  virtual bool isAllWeaponOutBullet() const = 0;
  virtual void autoChangeNextWeapon() = 0;

protected:
  ~AIStage() = default;
};
