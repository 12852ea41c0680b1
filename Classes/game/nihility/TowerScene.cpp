/*
 * Runs what the tower's scenes have in common, on the one TowerRun that CNihilityControl holds, so
 * that the totals outlive a change of scene. A kill drops loot, adds score to the run and then
 * goes to the subclass through payForKill(). handlePassLogic() waits until the subclass calls the
 * scene cleared, tidies up and lets the hero walk to the edge, where leaveByEdge() decides what
 * follows. From there goOnIn() carries the run into another scene, while handleGameOver() ends it.
 */
#include "Classes/game/nihility/TowerScene.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/NihilityMonsterShowCfgMaster.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/endless/view/CFightEndlessScoreUI.h"
#include "Classes/game/fight/hud/CFightHeroHeadUI.h"
#include "Classes/game/fight/scene/Arrivals.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/fight/scene/TheOne.h"
#include "Classes/game/nihility/CNihilityControl.h"
#include "Classes/game/nihility/CNihilityUtils.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"

using namespace eng;

namespace {
constexpr float kBoxScale = 0.75f;
constexpr Point kBoxMargin{20, 10};
}  // namespace

// Both are defined here because the header only declares CFightEndlessScoreUI, which m_scoreBox
// refers to, and this file has its full type.
TowerScene::TowerScene() = default;
TowerScene::~TowerScene() = default;

TowerRun& TowerScene::towerRun() { return the<CNihilityControl>().run(); }
Loadout& TowerScene::loadout() { return towerRun().loadout(); }

// --- Building

std::optional<vo::MonsterCfg> TowerScene::monsterRow(const CEnemyData& placement) const {
  return CNihilityUtils::genMonsterCfg(static_cast<uint32_t>(placement.Id), monsterLevel());
}

void TowerScene::initMap() {
  CBaseFightScene::initMap();
  playOnFirst(getMap().stageWidth());
}

void TowerScene::initMapUI() {
  CBaseFightScene::initMapUI();
  hud().offerAutoFight();
  hud().setAttackOpBtnVisible(false);

  m_scoreBox = make<CFightEndlessScoreUI>();
  m_scoreBox->setScale(kBoxScale);
  // The size is that of the unscaled box, so its height is scaled by hand. A box 100 high is moved
  // by 10 - 75 = -65 from the head's position.
  m_scoreBox->setPosition(
      hud().heroHead().position() +
      Point{kBoxMargin.x, kBoxMargin.y - m_scoreBox->size().height * kBoxScale});
  m_scoreBox->setInfo(towerRun().getFloor());
  m_scoreBox->setScore(towerRun().getScore());
  m_scoreBox->setPackage(towerRun().packageCount());
  updateCoin();
  hud().layer().add(m_scoreBox);
}

// --- Running

void TowerScene::startUpdate() {
  CBaseFightScene::startUpdate();
  if (towerRun().isAutoFight) control().startAutoFight();
}

void TowerScene::updateCoin() { m_scoreBox->setCoin(towerRun().getCoin()); }

void TowerScene::handleEnemyDieMovementEvent(CEnemy& monster) {
  const auto id = static_cast<uint32_t>(monster.getMonsterObj()->Id);
  const auto* const look = the<CNihilityMonsterShowCfgMaster>().GetNihilityMonsterShowCfgByID(id);
  // A monster without a look has no score to give, and deaths after the end of the fight no longer
  // count, which keeps the totals as they were then.
  if (!look || isFightOver()) return;
  dropLoot(monster);
  handleHeroKillValueChange(monster);
  towerRun().addScore(look->score());
  m_scoreBox->setScore(towerRun().getScore());
  payForKill(monster, *look);
}

void TowerScene::handlePassLogic() {
  // While the hero walks, only his arrival is checked; otherwise the clearing steps below would
  // run again.
  if (m_walk.isWalking()) return m_walk.checkArrivedEdge();
  // A hero who has died does not pass, even if the floor is cleared.
  if (!isCleared() || getMainHero().checkIsDied()) return;
  theOne().unSetMainHeroAsTheOne();
  updateCoin();
  onCleared();
  arrivals().clear();
  roster().clearAllMonsters();
  m_walk.walkToNextStage({this, &TowerScene::leaveByEdge});
}

// --- Leaving

void TowerScene::goOnIn(unsigned sceneID) {
  // From here on handleEnemyDieMovementEvent() ignores further deaths.
  setFightOver();
  // Noted before the control lets go of the hero; startUpdate() of the next scene takes it up.
  towerRun().isAutoFight = control().isAutoFighting();
  control().letGo();
  m_walk.removeStageTip();
  SceneManager::sharedSceneManager().enterScene(sceneID);
}

void TowerScene::handleGameOver() {
  CBaseFightScene::handleGameOver();
  m_walk.removeStageTip();
  updateCoin();
  the<CNihilityControl>().sendNihilityFightEndRqst(tally().evolutionUses);
}
