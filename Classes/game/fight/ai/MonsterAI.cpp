/*
 * Takes one decision for one monster per call. It goes through the stage's entities and casts at
 * the first one that a ready skill reaches; otherwise its AIParamCfg row picks one of the ways to
 * move below. The moves read the gap to the hero or target and the stage's or the view's
 * rectangle, work out a place and hand it to send. One object serves many monsters: the chase
 * counter and the time of the last ship move are common to them, so what one monster does can hold
 * back another.
 */
#include "Classes/game/fight/ai/MonsterAI.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/AIParamCfgMaster.h"
#include "Classes/game/fight/ai/SkillChoice.h"
#include "Classes/game/fight/ai/Steering.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/app/Random.h"

using namespace eng;
using CInstanceUtils::FindAtkSkill;

namespace {

// Counted over all monsters together: of six idle ones that are out of reach, the third and the
// sixth set off.
constexpr int kWishesPerChase = 3;
constexpr double kSecondsBetweenShipMoves = 2;
constexpr float kShipSight = 0.75f;  // of the screen's width

// From 0 to 1, and from -1 to 1.
float chance() { return static_cast<float>(eng::random().below(10001)) / 10000; }
float signedChance() { return chance() * 2 - 1; }

bool isFreeToWalk(const CQStageEntity& monster) {
  return monster.IsWalkable() && !monster.IsWalking();
}

// Each axis is compared on its own, so the area is a square around the monster, borders included.
bool isInPatrolArea(const CQStageEntity& monster, Point gap) {
  return gap.x <= monster.mind.PatrolArea && gap.y <= monster.mind.PatrolArea;
}

}  // namespace

const CQStageEntity& MonsterAI::hero() const { return *m_stage.getMainHero(); }

void MonsterAI::send(CQStageEntity& monster, Point target) {
  if (monster.mind.IsNeedPath)
    m_stage.walkFighterTo(monster, target);
  else
    monster.WalkTo(target);
}

void MonsterAI::UpdateMonsterByAI(CQStageEntity& monster) {
  // The attack rules in the loop go by this id, while the movement goes by the aitype of the row
  // that it finds.
  const uint32_t id = monster.mind.AIType;
  // The hero is only the fallback. Whoever can be attacked but is out of reach replaces him, so
  // the last such entity in the list is chased, not the nearest. While no skill is ready, even
  // somebody close by counts as out of reach.
  const CQStageEntity* target = &hero();
  for (const CQStageEntity& other : m_stage.getStageEntities()) {
    if (!canBeAttacked(other, monster)) continue;
    const auto skill = FindAtkSkill(monster, gapBetween(monster, other));
    if (!skill) target = &other;
    if (!skill || id == AI_MARCH_PEACEFULLY) continue;
    // Turns to the hero even when the skill is meant for somebody else: to the right of him sideOf
    // gives 1, so the monster faces -1, which is left.
    if (id != AI_STAND_FACING_LEFT && id != AI_WARSHIP) monster.face(-sideOf(monster, hero()));
    // The first entity in list order that a skill reaches ends the thought, so a monster that
    // attacks gets no order to move.
    return monster.AttackWithSkill(*skill);
  }

  const vo::AIParamCfg* const row = the<CAIParamCfgMaster>().GetAICfgByID(id);
  // An id without a row counts as AI_NONE and ends in the default case.
  switch (row ? row->aitype() : uint32_t{AI_NONE}) {
    case AI_AT_WILL:
      return UpdateMonsterAtWill(monster, *target);
    case AI_MARCH:
    case AI_MARCH_ON_BASE:
    case AI_MARCH_PEACEFULLY:
      return monster.WalkWithDirection({-1, 0});
    case AI_RANDOM_MOVE:
      return UpdateEntityRandMoveAttackWOChase(monster);
    case AI_PATROL:
      return UpdateEntityLockEnimyPotrol(monster);
    case AI_STAND_FACING_LEFT:
      return monster.face(-1);
    case AI_MOVE_AROUND:
      return UpdateEntityMoveAround(monster);
    case AI_WARSHIP:
      return UpdateWarShipAI(monster, *row);
    default:
      return;  // stands still
  }
}

void MonsterAI::UpdateMonsterAtWill(CQStageEntity& monster, const CQStageEntity& target) {
  const ActionState state = monster.getMyState();
  // A monster on a path that leads away from its target may get a new goal; one that already walks
  // towards it keeps its path.
  const bool isAstray = state == ActionState::ON_PATH && !faces(monster, target);
  const Point gap = gapBetween(monster, target);
  // Too far on one axis is enough. Sideways the attack range counts, up and down the damage range.
  const bool isOutOfReach =
      gap.x > monster.skills().getAttakRange() || gap.y > monster.skills().getDamageRange();
  // The counter has to stay the last condition: only a monster that really wants to set off may
  // raise it.
  if ((state == ActionState::IDLE || isAstray) && isOutOfReach &&
      ++m_chaseWishes >= kWishesPerChase) {
    m_chaseWishes = 0;
    const Rect stage = m_stage.getStageRect();
    // Aims at the monster's own side of the target, two thirds of the way from its centre to its
    // side: with 60 from centre to side, 40 beside the centre.
    const float beside = sideOf(monster, target) * target.getCenterToSides() * 2 / 3;
    const Point place{keptWithin(target.position().x + beside, stage.x, stage.right()),
                      target.position().y};
    // No way leads under the crate that he stands at: nobody would ever come.
    send(monster, m_stage.isPointCanWalk(place) ? place : target.position());
  }
  CorrectAtkerPos(monster, target);
}

// The overlap is tested against the target, but the new place is measured from the hero: a monster
// 30 to the right of a hero at 400 is sent to 500, if the stage is wide enough. One that is
// walking is left alone.
void MonsterAI::CorrectAtkerPos(CQStageEntity& monster, const CQStageEntity& target) {
  if (isFreeToWalk(monster) && standsOn(monster, target))
    send(monster, placeBeside(hero(), monster, m_stage.getStageRect(), kStageMargin));
}

void MonsterAI::UpdateEntityRandMoveAttackWOChase(CQStageEntity& monster) {
  const Rect view = m_stage.getPlayerVisibleSize();
  const bool isInView = monster.position().x > view.x && monster.position().x < view.right();
  // Within the view a walk is finished before the next one begins. Outside it, a new place in view
  // is drawn at each thought, even in mid-walk.
  if (!monster.IsWalkable() || (monster.IsWalking() && isInView)) return;
  const float y = view.y + chance() * view.height;
  send(monster, {keptOnStage(monster, view.x + chance() * view.width), y});
}

// Keeps to its own ground, and there to the distance at which its skills reach.
void MonsterAI::UpdateEntityLockEnimyPotrol(CQStageEntity& monster) {
  const Point gap = gapBetween(monster, hero());
  const float range = monster.skills().getAttakRange();
  if (!isInPatrolArea(monster, gap)) {
    if (isFreeToWalk(monster)) patrol(monster);
  } else if (gap.length() >= 0.8f * range) {
    // From 0.8 of its range on it closes in: with a range of 200, from 160. A walk under way is
    // redirected only if it leads away from the hero.
    if (isFreeToWalk(monster) || !faces(monster, hero())) send(monster, hero().position());
    CorrectAtkerPos(monster, hero());
  } else if (isFreeToWalk(monster)) {
    const float x = keptOnStage(monster, 0.2f * range * chance());
    send(monster, {x, 0.5f * m_stage.getStageRect().height * chance()});
  } else {
    // Breaks off a walk that has already brought it close enough.
    monster.Idle();
  }
}

// In short hops: every other thought stops it.
void MonsterAI::UpdateEntityMoveAround(CQStageEntity& monster) {
  if (!isFreeToWalk(monster)) return monster.Idle();
  const Point gap = gapBetween(monster, hero());
  if (isInPatrolArea(monster, gap) && FindAtkSkill(monster, gap))
    return send(monster, hero().position());
  patrol(monster);
}

// The offsets start from where the monster stands now, so its ground wanders along with it. With a
// PatrolArea of 200, a signedChance of -0.5 means 100 to the left.
void MonsterAI::patrol(CQStageEntity& monster) {
  const float x = monster.position().x + monster.mind.PatrolArea * signedChance();
  const float y = monster.position().y + monster.mind.PatrolArea * signedChance();
  const Rect stage = m_stage.getStageRect();
  const bool isInside = x >= stage.x && monster.position().x <= stage.right();
  send(monster,
       {isInside ? x : keptOnStage(monster, x), y < 0 ? kStageMargin : std::min(y, stage.top())});
}

// Who has come from beyond the right edge goes in first.
float MonsterAI::keptOnStage(const CQStageEntity& monster, float x) const {
  // With the stage's left edge at 0 and 40 from centre to side, an x of 30 becomes 80. A monster
  // beyond a right edge at 2000 gets 1920, whatever x was.
  const Rect stage = m_stage.getStageRect();
  const float width = 2 * monster.getCenterToSides();
  if (monster.position().x > stage.right()) return stage.right() - width;
  return std::max(x, stage.x + width);
}

// Only goes up and down. Its row tells how high, and whether it keeps level with the hero.
void MonsterAI::UpdateWarShipAI(CQStageEntity& ship, const vo::AIParamCfg& row) {
  ship.face(-1);
  if (gapBetween(ship, hero()).x > kShipSight * m_stage.getPlayerVisibleSize().width)
    return ship.Idle();
  // Without this, a ship whose clock starts lower would wait until it had caught up with the old
  // time.
  if (ship.clock() < m_lastShipMove) m_lastShipMove = ship.clock();  // that was an older ship
  if (!isFreeToWalk(ship) || ship.clock() - m_lastShipMove < kSecondsBetweenShipMoves) return;
  // Set before the place is known, so a ship that then finds itself level enough also waits two
  // seconds before it looks again.
  m_lastShipMove = ship.clock();

  // A parameter that the row lacks counts as 0, which leaves the ship no height to climb to and
  // does not keep it level with the hero.
  const auto parameter = [&](int index) {
    return index < row.aiparams_size() ? row.aiparams(index) : 0;
  };
  // The first parameter is a share of the stage's height in units of SYSTEM_RATIO_BASE: half of
  // that base lets the ship rise to half the height.
  const float highest =
      m_stage.getStageRect().height * static_cast<float>(parameter(0)) / float{SYSTEM_RATIO_BASE};
  const float heroY = hero().position().y;
  const bool keepsLevel = parameter(1) == 1;
  // Without keeping level it goes all the way to one end: to the highest point if the hero is
  // above it, else down to 0.
  const float hisEnd = heroY > ship.position().y ? highest : 0;
  const float y = keepsLevel ? std::min(heroY, highest) : hisEnd;
  // Less than one grid cell is not worth a walk; without this the ship would keep making tiny
  // corrections.
  if (std::abs(ship.position().y - y) <= m_stage.gridHeight()) return ship.Idle();
  send(ship, {ship.position().x, y});
}
