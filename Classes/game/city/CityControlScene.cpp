// What CityControl does in the running city.

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/CityScene.h"
#include "Classes/game/city/hud/CityScreenView.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/plot/PlotControl.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/game/task/TaskControl.h"

namespace {

constexpr unsigned kAlwaysOpen = 1;  // as an area's task
const std::string kLevelUpEffect = "ut00031";

bool isNPCInScene(const vo::OSDCfg& area, unsigned npcID) {
  return std::ranges::count(area.npclst(), npcID) > 0;
}

// The present one, if the person stands there as well; null when no area has that person.
const vo::OSDCfg* areaOf(unsigned npcID, unsigned presentID) {
  const vo::OSDCfg* first = nullptr;
  for (const vo::OSDCfg& area : the<OSDCfgMaster>().rows()) {
    // The first match stands unless the present area matches too. For a person in areas 3, 5 and
    // 7, a hero in 5 gets 5, and a hero in 9 gets the area whose row comes first.
    if (isNPCInScene(area, npcID) && (!first || area.sceneid() == presentID)) first = &area;
  }
  return first;
}

// Accepts null, so callers can pass getCityScene() on unchecked and need to test only the hero.
CMainHero* heroOf(const CityScene* city) { return city ? city->getOwnRole() : nullptr; }

}  // namespace

CityScene* CityControl::getCityScene() const {
  // The cast gives null for any other kind of scene, which is what the rest of these functions
  // rely on.
  return dynamic_cast<CityScene*>(BaseScene::running());
}

bool CityControl::isInCity() const { return getCityScene() != nullptr; }

bool CityControl::isCovered() const {
  // Only peeks, as a mere question should not build the screen; without a screen no module can be
  // flying.
  const CityScreenView* const screen = peekCityScreenView();
  return UIBoxLayer::isAnyPanelOpen() || BasePanel::getIsInLoading() ||
         the<PlotControl>().isShowing() || (screen && screen->isModuleFlying());
}

bool CityControl::isSceneOpen(unsigned sceneID) const {
  const vo::OSDCfg* const area = the<OSDCfgMaster>().getOSDCfgByID(sceneID);
  // An unknown area is closed, whereas a module without a row counts as open.
  if (!area) return false;
  const vmsg::CSTask& task = the<TaskControl>().getCurTask();
  // An area opens earlier than a module does: one of task 8 is closed while task 8 is still to be
  // received and opens as soon as its state is past that, before it is committed.
  return area->taskid() == kAlwaysOpen || area->taskid() < task.taskid() ||
         (area->taskid() == task.taskid() && task.taskstat() > vmsg::TASK_RECEIVABLE);
}

bool CityControl::isHeroMoving() const {
  const CMainHero* const hero = heroOf(getCityScene());
  return hero && hero->IsWalking();
}

void CityControl::moveToBattlePortal() {
  // A hero who is already walking keeps his way; the request is dropped, not put off.
  if (isInCity() && !isHeroMoving()) getCityScene()->moveToBattlePortal();
}

void CityControl::moveToNPC(unsigned npcID) {
  CityScene* const city = getCityScene();
  if (!city || isHeroMoving()) return;
  const vo::OSDCfg* const area = areaOf(npcID, city->getSceneID());
  if (!area) return eng::log("[warn]CityControl::moveToNPC,no area has person %u", npcID);
  if (area->sceneid() == city->getSceneID()) return city->moveToNPC(npcID);
  // Noted before the change of area, since resumeWalkToNPC() on the other side has only this
  // number to go by.
  m_taskNPCID = npcID;
  city->moveToScene(area->sceneid());
}

void CityControl::resumeWalkToNPC() {
  // Cleared even when the walk cannot resume, so that an old goal does not send the hero off at
  // some later arrival.
  const unsigned npcID = std::exchange(m_taskNPCID, 0);
  if (npcID && isInCity()) getCityScene()->moveToNPC(npcID);
}

void CityControl::updateNPCTaskState() {
  if (!isInCity()) return eng::log("now the scene is null");
  getCityScene()->getTownsfolk().updateNPCTaskState();
}

void CityControl::updateWeaponAvatar() {
  if (isInCity()) getCityScene()->handleHeroWeaponChange();
}

void CityControl::showLvUpEffect() {
  CMainHero* const hero = heroOf(getCityScene());
  // Without a hero neither the effect nor its sound is played.
  if (!hero) return;
  the<Global>().showEffOnNode(*hero, kLevelUpEffect, CToolUtils::effectFile(kLevelUpEffect), {});
  AudioManager::playEffect(kLevelUpEffect + ".ogg");
}

void CityControl::showVIPLevel() {
  // Takes the level from the player's data at the time of the call, so those must be up to date
  // first.
  if (CMainHero* const hero = heroOf(getCityScene())) hero->setVIPLv(the<UserObj>().info.VIPLv);
}

void CityControl::joinOthersAgain() {
  if (isInCity()) getCityScene()->joinOthers();
}
