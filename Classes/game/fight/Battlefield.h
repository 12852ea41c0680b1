#pragma once
// All that shots, skills and the things on the ground know of the scene in which they are. The
// fight scene implements it. Places are in the coordinates of the foreground.

#include <cstdint>

#include "Classes/basic/tool/LiveList.h"
#include "engine/nodes/Node.h"

class CQStageEntity;

class Battlefield {
public:
  // The node that holds the fighters and everything between them.
  virtual eng::Node& foreground() = 0;
  virtual LiveList<CQStageEntity>& fighters() = 0;
  virtual CQStageEntity& hero() = 0;
  virtual bool isFightOver() const = 0;

  // Where fighters may walk in the present section.
  virtual eng::Rect walkArea() const = 0;
  // Where a dash ends.
  virtual eng::Rect getStageRect() const = 0;
  // Whether a fighter who stands there is near enough to the walk area to be shot.
  virtual bool checkPosInWalkable(eng::Point place) const = 0;

  // Closes and opens the cells under a prop; the way finder learns of it at once.
  virtual void block(const eng::Object& blocker, eng::Size size, eng::Point middle) = 0;
  virtual void unblock(const eng::Object& blocker) = 0;

  virtual void shakeScreen() = 0;
  // Whether his great skill is on: all others are frozen under a dark mask (TheOne.h), and the
  // skill is drawn above it.
  virtual bool isHeroTheOne() const = 0;
  // That skill hits: puts the mask behind all fighters, so that its victims are seen.
  virtual void lowerTheOneMask() = 0;

  // The hero has pulled the trigger of an empty weapon: tell him, and hand him the next.
  virtual void handleBulletOut() = 0;
  // He has picked up a weapon (a row of WeaponBuffCfg), or stars for his own (a FLOOR_BUFF_TYPE).
  virtual void changeTempWeapon(uint32_t weaponBuff) = 0;
  virtual void weaponUpStar(uint32_t buffType) = 0;

  // The part of the foreground that is on the screen.
  eng::Rect shownArea();
  // Maps count y down from the top of the foreground.
  eng::Point placeOnMap(int x, int y);

protected:
  virtual ~Battlefield() = default;
};
