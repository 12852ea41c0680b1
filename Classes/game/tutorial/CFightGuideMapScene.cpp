/*
 * Runs a fight of several sections in which the view glides after the hero. The hero first walks
 * to his entry place, and only his arrival calls startUpdate. When a section is cleared and he
 * nears its right edge, nextStage opens the next one and joins both in the view bounds. From then
 * on m_viewChangeX stands in for the hero as the view's middle until it has caught up with him,
 * and delPreStage drops the old section once it is out of sight.
 */
#include "Classes/game/tutorial/CFightGuideMapScene.h"

#include <cmath>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/FightGuideMapCfgMaster.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/scene/Arrivals.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/fight/scene/TheOne.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/game/tutorial/Lesson.h"

using namespace eng;

namespace {

constexpr int kFightTipZ = 10;
constexpr float kNextStageBeforeEdge = 500;
constexpr float kViewOutrunsHeroBy = 1.5f;

}  // namespace

// --- Building

void CFightGuideMapScene::setMapRes() {
  if (const auto* const row = the<CFightGuideMapCfgMaster>().GetFightGuideMapCfgByID(getSceneID()))
    m_res = MapRes::of(*row);
  // Set after the row is read, since the assignment above replaces the whole of m_res.
  m_res.isMid2Still = true;
}

void CFightGuideMapScene::initMap() {
  CBaseFightScene::initMap();
  playBy(FightType::LESSON_MAP, getSceneID());
}

bool CFightGuideMapScene::initMainHero() {
  if (!CBaseFightScene::initMainHero()) return false;
  lesson::prepare(*this);
  return true;
}

void CFightGuideMapScene::onEntered() {
  CBaseFightScene::onEntered();
  const Ref<Sprite> tip = make<Sprite>("fight/fight_tip_img.png");
  tip->setPosition(lesson::remarkPlace());
  hud().layer().add(tip, kFightTipZ);
  m_fightTip = tip.get();
  Arrivals::moveToDst(getMainHero(), entryTarget(), lesson::kNearEnough,
                      {this, &CFightGuideMapScene::startUpdate});
}

// The last pickup on the map is the target, so he walks in right onto it; without pickups he goes
// to the usual start.
Point CFightGuideMapScene::entryTarget() const {
  const std::vector<CFloorBuffObj>& pickups = getMap().FloorBuffData;
  return pickups.empty() ? roster().heroStart() : placeOf(pickups.back().X, pickups.back().Y);
}

// --- Running

void CFightGuideMapScene::update(float seconds) {
  // Moves the view's middle first, so that a setViewpointCenter call during the base update uses
  // this frame's value.
  passStageViewChange(seconds);
  CBaseFightScene::update(seconds);
  checkFightTipShow();
}

void CFightGuideMapScene::checkFightTipShow() {
  if (m_fightTip && getMainHero().getMyState() != ActionState::IDLE)
    m_fightTip.get()->removeFromParent();
}

// The monsters' delays count from the begin line.
void CFightGuideMapScene::brushMonsterLogic(float seconds) {
  // Restarted on each call until the stage has started, so time spent before that does not use up
  // the delays.
  if (!isStageStarted()) restartStageClock();
  SectionFightScene::brushMonsterLogic(seconds);
}

// In whole seconds that have passed: here no delay ends early.
float CFightGuideMapScene::stageTime() const { return std::floor(SectionFightScene::stageTime()); }

void CFightGuideMapScene::handlePassLogic() {
  const bool isCleared = section().monstersLeft() == 0;
  if (isCleared && isLastStage()) return win(nullptr);
  hud().signs().showGoTip(isCleared || areMonstersAhead());
  // With bounds that end at 2000, the next section opens once he is past 1500.
  if (isCleared && getMainHero().position().x > getViewBounds().right() - kNextStageBeforeEdge)
    nextStage();
}

// The section behind him stays in the bounds until it is out of sight.
void CFightGuideMapScene::nextStage() {
  // Read before the new section is entered, because the joined bounds start at the old left edge.
  // Old bounds from 0 to 1000 and a new section from 1000 to 2000 give bounds from 0 to 2000.
  const float left = getViewBounds().x;
  m_viewChangeX = getShownGround().middle().x;
  enterStage(currentStage() + 1);
  setViewBounds({left, 0, getStageRect().right() - left, getWalkHeight()});
  beginStage();
}

void CFightGuideMapScene::passStageViewChange(float seconds) {
  if (!m_viewChangeX || theOne().isOn()) return;
  const CMainHero& hero = getMainHero();
  *m_viewChangeX += seconds * kViewOutrunsHeroBy * static_cast<float>(hero.stats().walkSpeed);
  // At a walk speed of 200 the middle moves 300 a second, so it gains 100 a second on a hero who
  // walks on, and a gap of 300 closes in three seconds. After the reset the view follows him
  // directly.
  if (*m_viewChangeX >= hero.position().x) m_viewChangeX.reset();
}

void CFightGuideMapScene::setViewpointCenter(Point point) {
  CBaseFightScene::setViewpointCenter({m_viewChangeX.value_or(point.x), point.y});
  const float left = getStageRect().x;
  // True only while the bounds still reach back into the old section and the screen no longer
  // shows any of it. delPreStage moves the bounds up to the new section, which makes the test
  // false again.
  if (getViewBounds().x < left && getShownGround().x >= left) delPreStage();
}

void CFightGuideMapScene::delPreStage() {
  setViewBounds(getStageRect());
  // One screen's width before the section is spared: with a section at 2000 and a ScreenW of 1100,
  // items up to 900 go.
  field().props.clearSceneItemsUpTo(getStageRect().x - static_cast<float>(getMap().ScreenW));
}

// --- Ending

void CFightGuideMapScene::handleGameOver() {
  CBaseFightScene::handleGameOver();
  the<CityControl>().returnToCity();
  lesson::report(lesson::EVENT_MAP_END);
}
