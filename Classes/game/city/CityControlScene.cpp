// What CityControl does in the running city.

#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/CityScene.h"

CityScene* CityControl::getCityScene() const {
  return dynamic_cast<CityScene*>(BaseScene::running());
}

bool CityControl::isInCity() const { return getCityScene() != nullptr; }

bool CityControl::isHeroMoving() const { return false; }

void CityControl::moveToBattlePortal() {
  if (CityScene* const city = getCityScene()) city->moveToBattlePortal();
}

void CityControl::moveToNPC(unsigned npcID) {
  if (CityScene* const city = getCityScene()) city->moveToNPC(npcID);
}

void CityControl::updateNPCTaskState(unsigned) {}

void CityControl::updateWeaponAvatar() {}

void CityControl::showLvUpEffect() {}
