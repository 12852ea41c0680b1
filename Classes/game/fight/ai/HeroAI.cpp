/*
 * Decides at each thought what a hero does whom no player steers: walk, turn, cast a skill or
 * fire. Opponents come in through UpdateHostilePlayerByAI(), the player's side through
 * UpdateFriendByAI(), which tells the companion from the auto fight by AIType. Opponent and
 * companion share choose(), closeIn() and joinMainHero(), while the auto fight has its own way to
 * pick a target and to keep its distance. No decision is stored here: each thought starts from
 * where the fighters stand and what the hero is doing.
 */
#include "Classes/game/fight/ai/HeroAI.h"

#include <cmath>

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
constexpr float kLevelEnough = 80;

float rangeOf(const CMainHero& hero) {
  return static_cast<float>(hero.gun().GetBulletShootDistance());
}

// Two thirds of the range: with a gun that reaches 600 it is 400, which leaves room for the target
// to move before it is out of reach.
float goodDistanceOf(const CMainHero& hero) { return rangeOf(hero) / 1.5f; }

bool isOnTheMove(const CMainHero& hero) {
  return hero.IsWalking() || hero.getMyState() == ActionState::WALK_ATTACK;
}

bool canOpenFire(const CMainHero& hero) { return !hero.isShooting() && hero.IsAttackable(); }

// The velocity times the way, on each axis: above 0 where he comes nearer.
Point approach(const CMainHero& hero, const CQStageEntity& target) {
  // For a target 200 to the right, a velocity of -3 gives -600: he is moving away. Standing still
  // gives 0 on both axes.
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
  // This also puts him back inside the section, so it comes before the gaps are measured.
  const bool isAtTheEdge = CorrectEntityPos(hero);
  const bool hasRested = hero.getFireStateChgTime() > HERO_AI_NUETRAL_LENGTH;
  // Too far off to the side, he only walks up to the player, firing if he has rested. Skills and
  // other targets wait until he is near.
  if (gapBetween(hero, player).x > goodDistanceOf(hero)) {
    joinMainHero(hero);
    if (hasRested) hero.stateChangeByAttack(true);
    return;
  }
  if (!isAtTheEdge && standsOn(hero, player)) {
    const Point place = placeBeside(player, hero, m_stage.getStageRect(), hero.getCenterToSides());
    hero.CounterMarchWithDirection(place - hero.position());
  } else if (isAtTheEdge || (hero.getMyState() == ActionState::RETREATING &&
                             gapBetween(hero, player).x >= kStepOffDistance)) {
    if (isOnTheMove(hero)) hero.stateChangeByReleaseHud();  // he would tread there for ever
  }

  // With true, skills are looked up as if the enemy were 1 away on each axis, so the distance
  // holds none back.
  const Choice choice = choose(hero, kOpponentSight, true);
  if (choice.skill) {
    hero.stateChangeByAttack(false);
    return hero.AttackWithSkill(*choice.skill);  // only the player's side pays
  }
  if (choice.target) {
    const Point nearer = approach(hero, *choice.target);
    if (nearer.x <= 0 || nearer.y <= 0) closeIn(hero, *choice.target);
  }
  // Both limits use the time of the last change of fire: more than 3 seconds to begin, more than 5
  // to stop. In between he stays as he is.
  if (choice.target && canOpenFire(hero) && !hero.IsWalking() && hasRested)
    hero.stateChangeByAttack(true);
  else if (hero.isShooting() && hero.getFireStateChgTime() > HERO_AI_ATK_LENGTH)
    hero.stateChangeByAttack(false);
}

// Stays near the player, and fires in short bursts, but never at the ground's lowest line.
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
    // Strictly below 0: a companion who stands still has 0 on both axes and keeps his place,
    // whereas the opponent closes in then too.
    if (nearer.x < 0 || nearer.y < 0) closeIn(hero, *choice.target);
  }
  if (choice.target && choice.target->position().y > 0 && canOpenFire(hero))
    hero.stateChangeByAttack(true);
  else if (hero.isShooting())
    hero.stateChangeByAttack(false);
}

// The first enemy that a skill or the gun reaches, else the nearest. He turns to that one.
HeroAI::Choice HeroAI::choose(CMainHero& hero, float sight, bool castsFromAnywhere) const {
  // An enemy within reach ends the search, even if a nearer one was noted before. Until then the
  // nearest is kept, and of two equally near the first. With nobody in reach or nearer than sight,
  // the target stays null.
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
  // Up to 80 apart in height counts as level. With a range of 600, a gap of 500 by 60 leaves him
  // where he is, and 500 by 100 sends him off.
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
  // Half his width stays clear of each side: in a section from 0 to 1000 with a half of 40, x is
  // kept from 40 to 960.
  hero.SetEnityPosition({keptWithin(was.x, stage.x + half, stage.right() - half),
                         keptWithin(was.y, stage.y, stage.top())});
  return hero.position().x != was.x;
}

// --- The auto fight

void HeroAI::UpdateHeroAttackBossByAI(CMainHero& hero) {
  const CQStageEntity* const target = autoTarget(hero);
  // With no enemy about he walks on to the right.
  if (!target) return hero.WalkWithDirection({1, 0});
  const Point gap = gapBetween(hero, *target);
  if (const auto skill = FindAtkSkill(hero, gap)) return hero.CastSkillWithSkillID(*skill);

  // A new order is given only when he stands or walks with his back to the target, so a walk
  // towards it is not started afresh at each thought.
  const bool isFreeToGo = hero.IsWalkable() && !(hero.IsWalking() && faces(hero, *target));
  // With a range of 600 he backs off without firing below 300, stands and fires from 300 to 600,
  // and beyond that walks up while firing.
  if (gap.x < std::floor(rangeOf(hero) / 2)) {
    if (isFreeToGo) backOff(hero, *target);
    return;
  }
  if (gap.x > rangeOf(hero)) {
    if (isFreeToGo) m_stage.walkFighterTo(hero, target->position());
  } else if (!hero.IsWalking()) {
    hero.face(sideOf(*target, hero));
  }
  AutoHeroChangeWeapon(hero);
  hero.stateChangeByAttack(true);
}

// The enemy who came last; of several on one spot the first.
const CQStageEntity* HeroAI::autoTarget(const CMainHero& hero) const {
  const CQStageEntity* target = nullptr;
  for (const CQStageEntity& other : m_stage.getStageEntities()) {
    if (!other.IsEnimy(hero.getRoleParty())) continue;
    if (!target || other.position() != target->position()) target = &other;
  }
  return target;
}

// To a good distance on his side of the target, or past it where the stage ends before that.
void HeroAI::backOff(CMainHero& hero, const CQStageEntity& target) {
  const Rect stage = m_stage.getStageRect();
  const float way = goodDistanceOf(hero);
  // With a range of 600, a target at 300 and the hero on its left, x would be 300 - 400 = -100. In
  // a section that begins at 0 he goes to 300 + 400 = 700 instead, past the target.
  float x = target.position().x + way * sideOf(hero, target);
  if (x > stage.right() - kStageMargin) x = target.position().x - way;
  if (x < stage.x + kStageMargin) x = target.position().x + way;
  hero.stateChangeByAttack(false);
  m_stage.walkFighterTo(hero, {x, target.position().y});
}

void HeroAI::AutoHeroChangeWeapon(const CMainHero& hero) {
  // Changes only while he is firing with an empty gun and some weapon still has bullets; with all
  // of them empty he keeps the one he holds.
  if (hero.gun().isEmpty() && hero.isShooting() && !m_stage.isAllWeaponOutBullet())
    m_stage.autoChangeNextWeapon();
}
