/*
 * Turns the fighters' events into shots, skill effects and kicks, and carries everything between
 * the fighters on from frame to frame. A fighter must go through watch first, since its events are
 * heard only from then on. Most other methods pass a question or an order from these parts or from
 * the AI on to the scene, its roster, its weapons or its grid, and keep no copy of the answer.
 */
#include "Classes/game/fight/scene/Battleground.h"

#include "Classes/basic/scene/Shake.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/flight/Kicks.h"
#include "Classes/game/fight/scene/HeroWeapons.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/fight/scene/TheOne.h"
#include "Classes/game/role/CMainHero.h"

using namespace eng;

namespace {
constexpr float kShakeSeconds = 1;
constexpr float kShakeStrength = 10;
}  // namespace

// Only a hero's kicks are heard, and only the other fighters' blows and skill actions; shots, cast
// frames and added effects count for both. The listeners hang on the fighter itself, so the plain
// pointer to it holds whenever one of them is called.
void Battleground::watch(CQStageEntity& fighter) {
  using Events = FighterEvents;
  const auto on = [&](std::string_view event, auto act) {
    // act is copied into the listener, since it must outlive this call. Whether the fight is over
    // is asked when the event comes, so listeners need not be taken off at the end.
    fighter.AddEventListener(event, {this, [this, act] {
                                       if (!isFightOver()) act();
                                     }});
  };
  CQStageEntity* const who = &fighter;
  on(Events::FIRE_EVENT, [this, who] { bullets.FireABulletEvent(*who); });
  on(Events::SKILL_CAST_FRAME, [this, who] { skills.SkillEffCastLogic(*who); });
  on(Events::ADD_ANI_EFF_EVENT, [this] { effectBudget.countEffect(); });

  if (fighter.getRoleType() == ROLE_HERO) {
    on(Events::TRY_KICK_ENIMY_EVENT,
       [this, who] { CInstanceUtils::HandleTryKickEvent(*who, fighters()); });
    on(Events::KICK_EVENT, [this, who] { CInstanceUtils::HandleKickEvent(*who, fighters()); });
  } else {
    on(Events::ATK_ACTION_KEY_FRAME, [this, who] { skills.handleCloseAtkKeyFrameEvent(*who); });
    on(Events::SKILL_CAST_IN_ACTION, [this] { skills.handleEnemySkillActionEvent(); });
  }
}

void Battleground::update(float seconds) {
  skills.updateSkillEffPos(seconds);
  floorBuffs.updateSceneBuffs(seconds);
  traps.updateSceneTraps(seconds);
  props.updateSceneItems(seconds);
  // Bullets come last, after the props that they know of have had their turn in this frame.
  bullets.updateBullets(seconds);
}

// update does not include this: the frame must call both, or dashes and the count of effects stand
// still.
void Battleground::updateDashesAndEffects(float seconds) {
  skills.updateMoveEntities();
  effectBudget.updateAniEffNum(seconds);
}

// Leaves alone what lies on the ground; emptying the field takes clearGround as well.
void Battleground::clearFlight() {
  skills.clearAllSkills();
  bullets.clearAllBullet();
}

void Battleground::clearGround() {
  props.clearAllSceneItems();
  traps.clearAllTraps();
  floorBuffs.clearAllBuffs();
}

// --- For shots, skills and the ground

Node& Battleground::foreground() { return *m_scene.getSceneForeground(); }
LiveList<CQStageEntity>& Battleground::fighters() { return m_scene.roster().getStageEntities(); }
CQStageEntity& Battleground::hero() { return m_scene.getMainHero(); }
bool Battleground::isFightOver() const { return m_scene.isFightOver(); }
Rect Battleground::walkArea() const { return m_scene.getViewBounds(); }
Rect Battleground::getStageRect() const { return m_scene.getStageRect(); }

// The walk area widened by one grid cell on every side: with cells 40 wide, an area from 0 to 1000
// accepts x from -40 to 1040. The grid is not asked, so a blocked place inside passes too, unlike
// in isPointCanWalk.
bool Battleground::checkPosInWalkable(Point place) const {
  const Rect area = walkArea();
  const auto side = static_cast<float>(m_scene.getMap().GridW);
  const float edge = gridHeight();
  return Rect{area.x - side, area.y - edge, area.width + 2 * side, area.height + 2 * edge}.contains(
      place);
}

// The blocks are kept under the blocker's id, so unblock must be given the same object.
void Battleground::block(const Object& blocker, Size size, Point middle) {
  m_scene.getGrid().getBlocksInSize(blocker.id(), size, middle);
}
void Battleground::unblock(const Object& blocker) {
  m_scene.getGrid().removeBlocksInSize(blocker.id());
}

void Battleground::shakeScreen() {
  CInstanceUtils::ShakeScene(&m_scene, kShakeSeconds, kShakeStrength);
}
bool Battleground::isHeroTheOne() const { return m_scene.theOne().isOn(); }
void Battleground::lowerTheOneMask() { m_scene.theOne().lowerMask(); }

void Battleground::handleBulletOut() { m_scene.weapons().handleBulletOut(); }
void Battleground::changeTempWeapon(uint32_t weaponBuff) {
  m_scene.weapons().changeTempWeapon(weaponBuff);
}
void Battleground::weaponUpStar(uint32_t buffType) { m_scene.weapons().weaponUpStar(buffType); }

// --- For the AI

const LiveList<CQStageEntity>& Battleground::getStageEntities() const {
  // The same list that fighters returns, but read-only.
  return m_scene.roster().getStageEntities();
}
// Taken from a reference, so the AI never gets null.
CMainHero* Battleground::getMainHero() const { return &m_scene.getMainHero(); }
// The ground now on screen, while walkArea gives the view bounds.
Rect Battleground::getPlayerVisibleSize() const { return m_scene.getShownGround(); }
float Battleground::gridHeight() const { return static_cast<float>(m_scene.getMap().GridH); }

bool Battleground::isPointCanWalk(Point point) const {
  return m_scene.getGrid().isPointCanWalk(point);
}

void Battleground::walkFighterTo(CQStageEntity& fighter, Point target) {
  m_scene.moveEntity(fighter, target);
}
void Battleground::removeFighter(CQStageEntity& fighter) { m_scene.roster().remove(fighter); }

bool Battleground::isAllWeaponOutBullet() const { return m_scene.weapons().isAllWeaponOutBullet(); }
void Battleground::autoChangeNextWeapon() { m_scene.weapons().autoChangeNextWeapon(); }
