#include "Classes/game/fight/ai/HeroAI.h"

#include "Classes/game/fight/ai/Steering.h"
#include "Classes/game/role/CMainHero.h"

using namespace eng;
using CInstanceUtils::FindAtkSkill;

namespace {

// An opponent rests and fires in turns, for so many seconds.
constexpr double HERO_AI_NUETRAL_LENGTH = 3;
constexpr double HERO_AI_ATK_LENGTH = 5;
constexpr float kOpponentSight = 10000;
constexpr float kCompanionSight = 1000;
constexpr float kCompanionLeash = 500;
constexpr float kStepOffDistance = 100;
constexpr float kLevelEnough = 80;
constexpr double kPatienceSeconds = 4;
// Where he stands to a target that he cannot hit, in turn: a place may be taken, or have cover.
constexpr float kPointBlank[] = {-180, 180, -90, 90};

float rangeOf(const CMainHero& hero) {
  return static_cast<float>(hero.gun().GetBulletShootDistance());
}

float goodDistanceOf(const CMainHero& hero) { return rangeOf(hero) / 1.5f; }

bool isOnTheMove(const CMainHero& hero) {
  return hero.IsWalking() || hero.getMyState() == ActionState::WALK_ATTACK;
}

bool canOpenFire(const CMainHero& hero) { return !hero.isShooting() && hero.IsAttackable(); }

bool standsOn(const CMainHero& hero, const CMainHero& player) {
  const Point gap = gapBetween(hero, player);
  return gap.x < 50 && gap.y < 50;
}

// The velocity times the way, on each axis: above 0 where he comes nearer.
Point approach(const CMainHero& hero, const CQStageEntity& target) {
  const Point way = target.position() - hero.position();
  return {way.x * hero.getVelocity().x, way.y * hero.getVelocity().y};
}

}  // namespace

void HeroAI::UpdateFriendByAI(CMainHero& hero) {
  if (hero.mind.AIType == AI_PROTECTOR) UpdateHeroProtectMeByAI(hero);
  if (hero.mind.AIType == AI_AUTO_HERO) UpdateHeroAttackBossByAI(hero);
}

// --- The opponent and the companion

void HeroAI::UpdateHostilePlayerByAI(CMainHero& hero) {
  const CMainHero& player = *m_stage.getMainHero();
  const bool isAtTheEdge = CorrectEntityPos(hero);
  const bool hasRested = hero.getFireStateChgTime() > HERO_AI_NUETRAL_LENGTH;
  if (gapBetween(hero, player).x > goodDistanceOf(hero)) {
    joinMainHero(hero);
    if (hasRested) hero.stateChangeByAttack(true);
    return;
  }
  if (!isAtTheEdge && standsOn(hero, player)) {
    stepOff(hero, player);
  } else if (isAtTheEdge || (hero.getMyState() == ActionState::RETREATING &&
                             gapBetween(hero, player).x >= kStepOffDistance)) {
    if (isOnTheMove(hero)) hero.stateChangeByReleaseHud();  // he would tread there for ever
  }

  const Choice choice = choose(hero, kOpponentSight, true);
  if (choice.skill) {
    hero.stateChangeByAttack(false);
    return hero.CastSkillWithSkillID(*choice.skill);
  }
  if (choice.target) {
    const Point nearer = approach(hero, *choice.target);
    if (nearer.x <= 0 || nearer.y <= 0) closeIn(hero, *choice.target);
  }
  if (choice.target && canOpenFire(hero) && !hero.IsWalking() && hasRested)
    hero.stateChangeByAttack(true);
  else if (hero.isShooting() && hero.getFireStateChgTime() > HERO_AI_ATK_LENGTH)
    hero.stateChangeByAttack(false);
}

void HeroAI::stepOff(CMainHero& hero, const CMainHero& player) const {
  const Rect stage = m_stage.getStageRect();
  const float half = hero.getCenterToSides();
  const float x = player.position().x + kStepOffDistance * sideOf(hero, player);
  const Point place{
      keptWithin(x, stage.x + half, stage.right() - half),
      keptWithin(player.position().y, stage.y + kStageMargin, stage.top() - kStageMargin)};
  hero.CounterMarchWithDirection(place - hero.position());
}

// Stays near the player, and fires in short bursts.
void HeroAI::UpdateHeroProtectMeByAI(CMainHero& hero) {
  if (gapBetween(hero, *m_stage.getMainHero()).x > kCompanionLeash) {
    joinMainHero(hero);
    return hero.stateChangeByAttack(true);
  }
  const Choice choice = choose(hero, kCompanionSight, false);
  if (choice.skill) {
    hero.stateChangeByAttack(false);
    return hero.CastSkillWithSkillID(*choice.skill);
  }
  if (choice.target) {
    const Point nearer = approach(hero, *choice.target);
    if (nearer.x < 0 || nearer.y < 0) closeIn(hero, *choice.target);
  }
  if (choice.target && canOpenFire(hero))
    hero.stateChangeByAttack(true);
  else if (hero.isShooting())
    hero.stateChangeByAttack(false);
}

// The first enemy that a skill or the gun reaches, else the nearest. He turns to that one.
HeroAI::Choice HeroAI::choose(CMainHero& hero, float sight, bool castsFromAnywhere) const {
  Choice choice;
  float nearest = sight;
  for (const CQStageEntity& enemy : m_stage.getStageEntities()) {
    if (!canBeAttacked(enemy, hero)) continue;
    const Point gap = gapBetween(hero, enemy);
    const auto skill = FindAtkSkill(hero, castsFromAnywhere ? Point{1, 1} : gap);
    if (skill || (gap.x <= rangeOf(hero) && gap.y <= sight)) {
      choice = {&enemy, skill};
      break;
    }
    if (gap.length() >= nearest) continue;
    nearest = gap.length();
    choice.target = &enemy;
  }
  if (choice.target && hero.IsAttackable()) hero.face(sideOf(*choice.target, hero));
  return choice;
}

void HeroAI::closeIn(CMainHero& hero, const CQStageEntity& target) {
  const Point gap = gapBetween(hero, target);
  if (hero.IsWalkable() && (gap.y > kLevelEnough || gap.x > rangeOf(hero)))
    m_stage.walkFighterTo(hero, target.position());
}

void HeroAI::joinMainHero(CMainHero& hero) {
  const CMainHero& player = *m_stage.getMainHero();
  if (hero.IsWalkable() && (faces(hero, player) || !hero.IsWalking()))
    m_stage.walkFighterTo(hero, player.position());
}

// True when he stood beyond the left or the right edge.
bool HeroAI::CorrectEntityPos(CMainHero& hero) const {
  const Rect stage = m_stage.getStageRect();
  const Point was = hero.position();
  const float half = hero.getCenterToSides();
  hero.SetEnityPosition({keptWithin(was.x, stage.x + half, stage.right() - half),
                         keptWithin(was.y, stage.y, stage.top())});
  return hero.position().x != was.x;
}

// --- The auto fight

void HeroAI::UpdateHeroAttackBossByAI(CMainHero& hero) {
  const CQStageEntity* const target = autoTarget(hero);
  if (!target) return walkOn(hero);
  m_walkedOnTo.reset();

  const Point gap = gapBetween(hero, *target);
  if (const auto skill = FindAtkSkill(hero, gap)) {
    hero.face(sideOf(*target, hero));
    return hero.CastSkillWithSkillID(*skill);
  }
  const bool hasRoom = gap.x >= rangeOf(hero) / 2;
  if (const int tries = m_hunt.triesInVain(*target, hasRoom, hero.clock()); tries > 0) {
    if (!closeUp(hero, *target, tries)) return;
  } else if (gap.x > rangeOf(hero)) {
    if (hero.IsWalkable() && (!faces(hero, *target) || !isOnTheMove(hero)))
      m_stage.walkFighterTo(hero, target->position());
  } else if (!hasRoom) {
    if (hero.IsWalkable() && !(hero.IsWalking() && faces(hero, *target))) backOff(hero, *target);
    if (hero.IsWalking()) return;  // who has nowhere to go fights where he stands
  } else if (gap.y > m_stage.gridHeight() / 2 && hero.IsWalkable() && !isOnTheMove(hero)) {
    // A target that never comes to him would never be hit.
    m_stage.walkFighterTo(hero, {hero.position().x, target->position().y});
  }
  fireAt(hero, *target);
}

int HeroAI::Hunt::triesInVain(const CQStageEntity& target, bool hasRoom, double now) {
  const bool isNew = std::exchange(m_target, target.id()) != target.id();
  const bool isHit = target.getHP() < std::exchange(m_hp, target.getHP());
  const bool hasMadeRoom = !std::exchange(m_hasRoom, hasRoom) && hasRoom;
  if (isNew || isHit || (hasMadeRoom && !m_hasFled)) m_waitsSince = now;
  m_hasFled = !isNew && !isHit && (m_hasFled || hasMadeRoom);
  if (isNew || (isHit && now - m_triedAt > kPatienceSeconds)) m_tries = 0;
  if (now - m_waitsSince > kPatienceSeconds) {
    ++m_tries;
    m_waitsSince = m_triedAt = now;
  }
  return m_tries;
}

// Something catches his shots, or the target keeps out of his line: he goes right up to it, with
// each try to another place. True when he is there.
bool HeroAI::closeUp(CMainHero& hero, const CQStageEntity& target, int tries) {
  const Rect stage = m_stage.getStageRect();
  const float half = hero.getCenterToSides();
  const float distance = kPointBlank[static_cast<size_t>(tries - 1) % std::size(kPointBlank)];
  const Point place{
      keptWithin(target.position().x + distance, stage.x + half, stage.right() - half),
      target.position().y};
  const Point off = place - hero.position();
  if (std::abs(off.x) < std::abs(distance) * 2 / 3 && std::abs(off.y) <= m_stage.gridHeight()) {
    if (isOnTheMove(hero)) hero.ForceIdle();
    return true;
  }
  hero.stateChangeByAttack(false);
  m_stage.walkFighterTo(hero, place);
  return false;
}

// The enemy who came last; of several on one spot the first.
const CQStageEntity* HeroAI::autoTarget(const CMainHero& hero) const {
  const CQStageEntity* target = nullptr;
  for (const CQStageEntity& other : m_stage.getStageEntities()) {
    if (!other.IsEnimy(hero.getRoleParty()) || other.checkIsDied()) continue;
    if (!target || other.position() != target->position()) target = &other;
  }
  return target;
}

// To the right, and around what stops him there.
void HeroAI::walkOn(CMainHero& hero) {
  const float x = hero.position().x;
  const float end = m_stage.getStageRect().right() - hero.getCenterToSides();
  const bool isStuck = m_walkedOnTo && x <= *m_walkedOnTo && x < end - kStageMargin;
  hero.stateChangeByAttack(false);
  if (!m_walkedOnTo) hero.Idle();  // his way led to an enemy who is gone
  m_walkedOnTo = x;
  if (isStuck && hero.getMyState() != ActionState::ON_PATH)
    m_stage.walkFighterTo(hero, {end, hero.position().y});
  hero.WalkWithDirection({1, 0});
}

void HeroAI::backOff(CMainHero& hero, const CQStageEntity& target) {
  const Point place = placeOfRetreat(hero, target);
  if (place.distance(hero.position()) <= m_stage.gridHeight() / 2) return;
  hero.stateChangeByAttack(false);
  m_stage.walkFighterTo(hero, place);
}

// Level with the target at a good distance, or a step beside that where something stands; rather on
// his side of it than past it.
Point HeroAI::placeOfRetreat(const CMainHero& hero, const CQStageEntity& target) const {
  const Rect stage = m_stage.getStageRect();
  const float margin = hero.getCenterToSides() + kStageMargin;
  const float step = m_stage.gridHeight();
  const Point from = target.position();
  const float ownSide = sideOf(hero, target);
  for (const float side : {ownSide, -ownSide}) {
    const float x =
        keptWithin(from.x + side * goodDistanceOf(hero), stage.x + margin, stage.right() - margin);
    if (std::abs(x - from.x) <= rangeOf(hero) / 2 + step) continue;
    for (const float y : {from.y, from.y - step, from.y + step}) {
      if (m_stage.isFree({x, y})) return {x, y};
    }
  }
  return {hero.position().x, from.y};  // on a narrow stage he only gets level with it
}

void HeroAI::fireAt(CMainHero& hero, const CQStageEntity& target) {
  if (!hero.IsAttackable()) return;
  if (!isOnTheMove(hero)) hero.face(sideOf(target, hero));
  AutoHeroChangeWeapon(hero);
  if (faces(hero, target)) hero.stateChangeByAttack(true);
}

void HeroAI::AutoHeroChangeWeapon(const CMainHero& hero) {
  if (hero.gun().isEmpty() && hero.isShooting() && !m_stage.isAllWeaponOutBullet())
    m_stage.autoChangeNextWeapon();
}
