/*
 * Brings fighters onto the map, keeps the list of them, and corrects their positions. All of them
 * enter through addFighter(), which puts the figure in the foreground, marks its blocks in the
 * grid, has the field watch it and lists it; monsters are then connected with the scene's
 * handlers. The hero is held separately in m_hero as well, because his position is corrected by
 * other rules than that of the fighters the AI steers, and the group actions leave him out.
 */
#include "Classes/game/fight/scene/Roster.h"

#include "Classes/basic/widget/Effects.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/rules/Footing.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/EventValue.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"

using namespace eng;

namespace {

constexpr float kHeroStartX = 300;
constexpr float kLongestStep = 200;  // in one frame; whoever is farther has been put there

// Ways cut the corners of blocks, lead between two that touch, and out of one that was set down on
// a fighter: who is turned back there would try the same way for ever.
void keepOutOfBlocks(CQStageEntity& fighter, const BlockGrid& grid) {
  const Point wanted = fighter.position();
  const bool followsWay = fighter.getMyState() == ActionState::ON_PATH && fighter.mind.IsNeedPath;
  if (followsWay || grid.isPointCanWalk(wanted)) return;
  fighter.RollBackPosition(false);
  // Leads from the place after the roll back towards the wanted one. If that gains nothing, the
  // other kind of roll back is used instead of setting a place.
  const Point place = keptOnFreeCells(grid, fighter.position(), wanted);
  if (place == fighter.position())
    fighter.RollBackPosition(true);
  else
    fighter.SetEnityPosition(place);
}

}  // namespace

Roster::Roster(CBaseFightScene& scene) : m_scene(scene) {}
Roster::~Roster() = default;

// --- Coming and going

Point Roster::heroStart() const {
  // With the view's left edge at 0 and a walk height of 400 he starts at (300, 200).
  return {m_scene.getViewBounds().x + kHeroStartX, m_scene.getWalkHeight() / 2};
}

bool Roster::initMainHero() {
  CQStageEntityObj record;
  record.setInfoByUserInfo(m_scene.loadout().hero());
  m_hero = addHero(record, heroStart());
  if (!m_hero) return false;

  m_hero->keepInFront();
  // HeroWeapons::keepOneWeapon() switches the limit off, so it has to run after this.
  m_hero->gun().setIsBulletLimit(true);
  playOnce(*m_hero, "ut00091", {}, -1);
  return true;
}

CMainHero* Roster::addHero(const CQStageEntityObj& record, Point place) {
  const Ref<CMainHero> hero = CMainHero::create(record);
  if (!hero) return nullptr;
  // Before addFighter(), which takes the depth and the blocked cells from the position.
  hero->SetEnityPosition(place);
  return addFighter(*hero, true) ? hero.get() : nullptr;
}

CEnemy* Roster::addOneMonster(CEnemyData& placement, bool emerge) {
  const Ref<CEnemy> monster = m_scene.initOneMonster(placement);
  return monster && addMonster(*monster, emerge) ? monster.get() : nullptr;
}

bool Roster::addMonster(CEnemy& monster, bool emerge) {
  if (!addFighter(monster, emerge)) return false;
  report(monster);
  // These two look the way the hero comes from the start.
  if (monster.getRoleType() == ROLE_ELITE || monster.getRoleType() == ROLE_GREAT_BOSS)
    monster.face(-1);
  return true;
}

bool Roster::addFighter(CQStageEntity& fighter, bool emerge) {
  // Nothing has been entered anywhere yet, so a fighter without a figure leaves no trace in the
  // map, the grid or the list.
  if (!fighter.LoadActionRes(emerge)) return false;
  const Point place = fighter.position();
  m_scene.getSceneForeground()->add(&fighter, CInstanceUtils::GetZOrderByType(Z_FIGURES, place.y));
  // The cells are marked with the fighter's ID, by which remove() frees them again.
  if (const Size block = fighter.getBlockSize(); block != Size{})
    m_scene.getGrid().getBlocksInSize(fighter.id(), block, place);
  m_scene.field().watch(fighter);
  enlist(fighter);
  return true;
}

void Roster::report(CEnemy& monster) {
  const auto tell = [&](std::string_view event, void (CBaseFightScene::*handle)(CEnemy&)) {
    // The handler refers to the monster that it is registered on, and passes it on because the
    // event itself does not say who was hurt or fell.
    monster.AddEventListener(event,
                             {this, [this, &monster, handle] { (m_scene.*handle)(monster); }});
  };
  tell(CEnemy::ENEMY_HURT_EVENT, &CBaseFightScene::handleEnemyHurtEvent);
  tell(CEnemy::DIE_MOMENT_EVENT, &CBaseFightScene::handleEnemyDieMovementEvent);
  tell(CEnemy::DIE_COMPLETE_EVENT, &CBaseFightScene::handleEnemyDieCompleteEvent);

  const auto harmed = [this, &monster](const std::string&, Object* damage) {
    m_scene.handleEnemyHarmValueEvent(monster, eventValue(damage));
  };
  monster.AddEventListener(CEnemy::HERO_HARM_VALUE_EVENT, {this, harmed});
  // Goes straight to the control, not through the scene like the others.
  monster.AddEventListener(CEnemy::HERO_EP_ADD_EVENT,
                           {&m_scene.control(), &HeroControl::handleHeroEPAddEvent});
}

void Roster::enlist(CQStageEntity& fighter) {
  // A fighter that is listed already is not added twice, which would make the loops and counts
  // meet it twice.
  if (!m_fighters.contains(fighter)) m_fighters.add(&fighter);
}

void Roster::remove(CQStageEntity& fighter) {
  // Mostly it is the fighter's own event that leads here.
  fighter.retain();
  // Holds the fighter until the autorelease pool is emptied. Without it, the calls below could
  // destroy the object while its own event handler is still running.
  fighter.autorelease();
  m_scene.getGrid().removeBlocksInSize(fighter.id());
  fighter.removeFromParent();
  m_fighters.remove(fighter);
}

// --- Who is there

CMainHero* Roster::getFriend() const {
  // The cast is sound because the search accepts only a CMainHero. Monsters that fight on the
  // player's side are passed over.
  return static_cast<CMainHero*>(m_fighters.find([this](const CQStageEntity& fighter) {
    return fighter.getRoleParty() == ROLE_PARTY_PLAYER && &fighter != m_hero &&
           dynamic_cast<const CMainHero*>(&fighter);
  }));
}

bool Roster::isEnemyMonster(const CQStageEntity& fighter) {
  // A hero on the enemy's side is an opponent but no monster, so getMonsterNumOnStage() leaves him
  // out.
  return fighter.getRoleParty() == ROLE_PARTY_ENEMY && fighter.getRoleType() != ROLE_HERO;
}

bool Roster::checkMonsterOnStage(const CEnemyData& placement) const {
  return m_fighters.find([&](const CQStageEntity& fighter) {
    const auto* const monster = dynamic_cast<const CEnemy*>(&fighter);
    // Compares addresses, not contents: two placements with equal values stay distinct, and a copy
    // of a placement is never found.
    return monster && monster->getMonsterObj() == &placement;
  });
}

// --- The frame

void Roster::updateMainHeroPosition() {
  const BlockGrid& grid = m_scene.getGrid();
  const LevelMap& map = m_scene.getMap();
  const Size cell{static_cast<float>(map.GridW), static_cast<float>(map.GridH)};

  // The order matters: first the edges, then the blocks in his direction, and last the check of
  // the whole step from where he stood.
  Point place = keptInside(m_scene.getViewBounds(), m_hero->position(), m_hero->getCenterToSides());
  // A way that was found for him leads right past the blocks.
  if (!m_hero->GetIsControlledByAI())
    place = stoppedByBlocks(grid, cell, place, m_hero->getVelocity());
  // A step of 16 is checked against the cells between; a jump of 250 is taken as it is.
  if (place.distance(m_heroStood) < kLongestStep) place = keptOnFreeCells(grid, m_heroStood, place);
  // Remembers the corrected place, so the next frame measures its step from there.
  m_hero->SetEnityPosition(m_heroStood = place);
}

void Roster::keepSteeredOnTheGround() {
  const Rect& bounds = m_scene.getViewBounds();
  for (CQStageEntity& fighter : m_fighters) {
    if (!fighter.GetIsControlledByAI() || fighter.checkIsDied() || &fighter == m_hero) continue;
    // Who may leave the ground finds no blocks beyond it.
    if (!fighter.getIsCheckOutSize() && !bounds.contains(fighter.position())) continue;
    if (!fighter.getObj().IsBlock) keepOutOfBlocks(fighter, m_scene.getGrid());
    if (fighter.getIsCheckOutSize()) fighter.CheckRollBack(bounds);
  }
}

// --- Groups

void Roster::forOthers(void (CQStageEntity::*act)()) {
  // Companions and opposing heroes are included, although the callers speak of monsters.
  for (CQStageEntity& fighter : m_fighters) {
    if (&fighter != m_hero) (fighter.*act)();
  }
}

void Roster::pauseAllMonsters() { forOthers(&CQStageEntity::Pause); }
void Roster::resumeAllMonsters() { forOthers(&CQStageEntity::Resume); }

void Roster::stopAllMonsters() {
  forOthers(&CQStageEntity::ForceIdle);
  forOthers(&CQStageEntity::Stop);
}

void Roster::clearAllMonsters() {
  for (CQStageEntity& fighter : m_fighters) {
    // Removes from the list that is being walked. That relies on LiveList; with a plain vector the
    // loop would break.
    if (fighter.getRoleParty() == ROLE_PARTY_ENEMY) remove(fighter);
  }
}

void Roster::forceOhterMonstersDie() {
  for (CQStageEntity& fighter : m_fighters) {
    // Whoever has died already is skipped, so that Die() does not run a second time for the same
    // fighter.
    if (fighter.getRoleParty() != ROLE_PARTY_ENEMY || fighter.checkIsDied()) continue;
    fighter.setIsPlayDieVoice(false);
    fighter.Die();
  }
}
