/*
 * Moves the fighters from a cleared section to the next in two halves. The first takes control,
 * starts the walk and keeps a callback, which a repeated check calls once the hero is at the edge
 * or his time is up. The second lays tiles over the screen, lets the mode change the map behind
 * them, puts hero and companion at the new start and hands control back.
 */
#include "Classes/game/fight/scene/SectionWalk.h"

#include "Classes/basic/table/ConstHelper.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/hud/CNextStageTipLayer.h"
#include "Classes/game/fight/hud/CTransitionLayer.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/CMainHero.h"

using namespace eng;

namespace {

constexpr int kTipZ = 9;  // he may fall on the way, and a revival is offered above it
constexpr int kTilesZ = 101;
constexpr float kExitWidth = 10;
constexpr float kCompanionBehind = 100;

void putDown(CMainHero& hero, Point place) {
  hero.ForceIdle();
  hero.SetEnityPosition(place);
  hero.face(1);
}

}  // namespace

SectionWalk::SectionWalk(CBaseFightScene& scene)
    : m_scene(scene), m_tip(make<CNextStageTipLayer>()) {}
SectionWalk::~SectionWalk() = default;

void SectionWalk::walkToNextStage(Handler<> onArrived) {
  m_isWalking = true;
  m_onArrived = std::move(onArrived);
  m_startTime = m_scene.fightTime();

  m_scene.field().clearGround();
  m_scene.field().clearFlight();
  m_scene.control().takeOver();

  m_scene.hud().layer().add(m_tip, kTipZ);
  m_tip->startAct();

  m_scene.getMainHero().WalkTo(exit());
  if (CMainHero* const companion = m_scene.roster().getFriend()) {
    companion->setIsControlledByAI(false);
    companion->ForceIdle();
    // The companion keeps its own height and so walks straight to the right. Its AI stays off
    // until setNextStagePos.
    companion->WalkTo({exit().x, companion->position().y});
  }
}

Point SectionWalk::exit() const {
  return {m_scene.getViewBounds().right() + m_scene.getMainHero().getCenterToSides(),
          m_scene.getWalkHeight() / 2};
}

void SectionWalk::checkArrivedEdge() {
  CMainHero& hero = m_scene.getMainHero();
  // An empty callback means that no arrival is awaited. A fallen hero cannot arrive, but
  // m_startTime stays as it was, so the limit may have passed when he is revived.
  if (!m_onArrived || hero.checkIsDied()) return;

  const float longestWalk = static_cast<float>(ConstHelper(CONST_WALK_ON_TIME)) / 1000;
  // With the stage ending at 2000 and 40 from his center to his side, he has arrived from x = 1950
  // on.
  const bool isAtEdge =
      hero.position().x + hero.getCenterToSides() >= m_scene.getStageRect().right() - kExitWidth;
  // The member is emptied before the call, so the callback runs once and may itself begin another
  // walk.
  if (isAtEdge || m_scene.fightTime() - m_startTime > longestWalk) std::exchange(m_onArrived, {})();
}

void SectionWalk::nextStage(Handler<> onCovered, Handler<> onShown) {
  const auto covered = [this, onCovered] {
    if (m_scene.isFightOver()) return;
    // The mode goes first, because it sets the view bounds in which the fighters are then placed.
    onCovered();
    setNextStagePos();
  };
  const auto shown = [this, onShown] {
    // Cleared even when the fight has ended under the tiles, or isWalking would stay true.
    m_isWalking = false;
    if (!m_scene.isFightOver()) onShown();
  };
  const Ref<CTransitionLayer> tiles = make<CTransitionLayer>();
  tiles->AddEventListener(CTransitionLayer::TRANSITION_MID_EVENT, {this, covered});
  tiles->AddEventListener(CTransitionLayer::TRANSITION_COMPLETE, {this, shown});
  m_scene.hud().layer().add(tiles, kTilesZ);
  tiles->startAct();
}

void SectionWalk::setNextStagePos() {
  const Point start = m_scene.roster().heroStart();
  putDown(m_scene.getMainHero(), start);
  if (CMainHero* const companion = m_scene.roster().getFriend()) {
    putDown(*companion, start - Point{kCompanionBehind, 0});
    companion->setIsControlledByAI(true);
  }
  m_scene.setViewpointCenter(start);

  removeStageTip();
  m_scene.control().handBack();
}

void SectionWalk::removeStageTip() { m_tip->removeFromParent(); }
