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

constexpr int kWishesPerChase = 3;
constexpr double kSecondsBetweenShipMoves = 2;
constexpr float kShipSight = 0.75f;  // of the screen's width
constexpr float kSureReach = 0.9f;

// From 0 to 1, and from -1 to 1.
float chance() { return static_cast<float>(eng::random().below(10001)) / 10000; }
float signedChance() { return chance() * 2 - 1; }

bool isFreeToWalk(const CQStageEntity& monster) {
  return monster.IsWalkable() && !monster.IsWalking();
}

// As its skills count it.
Point reachTo(const CQStageEntity& monster, const CQStageEntity& target) {
  const Point gap = gapBetween(monster, target);
  return {std::max(gap.x - extraReach(monster), 0.f), gap.y};
}

// From that place. Who stands lower on the map is drawn in front.
bool hides(const CQStageEntity& fighter, Point place, const CQStageEntity& hero) {
  const Point way = hero.position() - place;
  return std::abs(way.x) < elbowRoom(fighter, hero) / 2 && way.y >= 0 &&
         way.y < fighter.GetTopPos().y - fighter.position().y;
}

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

// Goes there, or beside the hero where it would hide him.
void MonsterAI::roam(CQStageEntity& monster, Point target) {
  send(monster, hides(monster, target, hero()) ? strikingPlace(monster, hero()) : target);
}

void MonsterAI::UpdateMonsterByAI(CQStageEntity& monster) {
  const uint32_t id = monster.mind.AIType;
  const CQStageEntity* target = &hero();
  for (const CQStageEntity& other : m_stage.getStageEntities()) {
    if (!canBeAttacked(other, monster)) continue;
    const auto skill = FindAtkSkill(monster, reachTo(monster, other));
    if (!skill) target = &other;
    if (!skill || id == AI_MARCH_PEACEFULLY) continue;
    if (id != AI_STAND_FACING_LEFT && id != AI_WARSHIP) monster.face(sideOf(hero(), monster));
    return monster.AttackWithSkill(*skill);
  }

  const vo::AIParamCfg* const row = the<CAIParamCfgMaster>().GetAICfgByID(id);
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
  const bool isAstray = state == ActionState::ON_PATH && !faces(monster, target);
  const Point gap = reachTo(monster, target);
  const bool isOutOfReach =
      gap.x > monster.skills().getAttakRange() || gap.y > monster.skills().getDamageRange();
  if ((state == ActionState::IDLE || isAstray) && isOutOfReach &&
      ++m_chaseWishes >= kWishesPerChase) {
    m_chaseWishes = 0;
    send(monster, strikingPlace(monster, target));
  }
  CorrectAtkerPos(monster, target);
}

// Beside the target and a little behind him, so that he is seen, and near enough for every blow.
// Where props or the stage's edge leave no room there, it comes closer.
Point MonsterAI::strikingPlace(const CQStageEntity& monster, const CQStageEntity& target) const {
  const Rect stage = m_stage.getStageRect();
  const float reach = kSureReach * monster.skills().getAttakRange() + extraReach(monster);
  const float ahead = sideOf(monster, target) * std::min(elbowRoom(monster, target), reach);
  const float behind = m_stage.gridHeight() / 2;
  for (const Point offset : {Point{ahead, behind}, Point{-ahead, behind}, Point{0, 2 * behind}}) {
    const Point place = target.position() + offset;
    const Point onStage{keptWithin(place.x, stage.x, stage.right()),
                        std::min(place.y, stage.top())};
    const bool hasRoom = std::abs(onStage.x - target.position().x) >= std::abs(offset.x) / 2;
    if (hasRoom && m_stage.isFree(onStage)) return onStage;
  }
  return target.position();
}

void MonsterAI::CorrectAtkerPos(CQStageEntity& monster, const CQStageEntity& target) {
  if (isFreeToWalk(monster) && hides(monster, monster.position(), target))
    send(monster, strikingPlace(monster, target));
}

void MonsterAI::UpdateEntityRandMoveAttackWOChase(CQStageEntity& monster) {
  const Rect view = m_stage.getPlayerVisibleSize();
  const bool isInView = monster.position().x > view.x && monster.position().x < view.right();
  if (!monster.IsWalkable() || (monster.IsWalking() && isInView)) return;
  const float y = view.y + chance() * view.height;
  roam(monster, {keptOnStage(monster, view.x + chance() * view.width), y});
}

// Keeps to its own ground, and there to the distance at which its skills reach. On its way it halts
// again and again, but not before the hero.
void MonsterAI::UpdateEntityLockEnimyPotrol(CQStageEntity& monster) {
  const Point gap = gapBetween(monster, hero());
  const float range = monster.skills().getAttakRange();
  if (!isInPatrolArea(monster, gap)) {
    if (isFreeToWalk(monster)) patrol(monster);
  } else if (gap.length() >= 0.8f * range) {
    if (isFreeToWalk(monster) || !faces(monster, hero()))
      send(monster, strikingPlace(monster, hero()));
    CorrectAtkerPos(monster, hero());
  } else if (isFreeToWalk(monster)) {
    const float x = keptOnStage(monster, 0.2f * range * chance());
    roam(monster, {x, 0.5f * m_stage.getStageRect().height * chance()});
  } else if (!hides(monster, monster.position(), hero())) {
    monster.Idle();
  }
}

// In short hops: every other thought stops it.
void MonsterAI::UpdateEntityMoveAround(CQStageEntity& monster) {
  if (!isFreeToWalk(monster)) return monster.Idle();
  const Point gap = gapBetween(monster, hero());
  if (isInPatrolArea(monster, gap) && FindAtkSkill(monster, gap))
    return send(monster, strikingPlace(monster, hero()));
  patrol(monster);
}

void MonsterAI::patrol(CQStageEntity& monster) {
  const float x = monster.position().x + monster.mind.PatrolArea * signedChance();
  const float y = monster.position().y + monster.mind.PatrolArea * signedChance();
  const float top = m_stage.getStageRect().top();
  roam(monster, {keptOnStage(monster, x), y < 0 ? kStageMargin : std::min(y, top)});
}

float MonsterAI::keptOnStage(const CQStageEntity& monster, float x) const {
  const Rect stage = m_stage.getStageRect();
  const float width = 2 * monster.getCenterToSides();
  if (monster.position().x > stage.right()) return stage.right() - width;
  return keptWithin(x, stage.x + width, stage.right() - kStageMargin);
}

// Only goes up and down. Its row tells how high, and whether it keeps level with the hero.
void MonsterAI::UpdateWarShipAI(CQStageEntity& ship, const vo::AIParamCfg& row) {
  ship.face(-1);
  if (gapBetween(ship, hero()).x > kShipSight * m_stage.getPlayerVisibleSize().width)
    return ship.Idle();
  if (ship.clock() < m_lastShipMove) m_lastShipMove = ship.clock();  // that was an older ship
  if (!isFreeToWalk(ship) || ship.clock() - m_lastShipMove < kSecondsBetweenShipMoves) return;
  m_lastShipMove = ship.clock();

  const auto parameter = [&](int index) {
    return index < row.aiparams_size() ? row.aiparams(index) : 0;
  };
  const float highest =
      m_stage.getStageRect().height * static_cast<float>(parameter(0)) / float{SYSTEM_RATIO_BASE};
  const float heroY = hero().position().y;
  const bool keepsLevel = parameter(1) == 1;
  const float hisEnd = heroY > ship.position().y ? highest : 0;
  const float y = keepsLevel ? std::min(heroY, highest) : hisEnd;
  if (std::abs(ship.position().y - y) <= m_stage.gridHeight()) return ship.Idle();
  send(ship, {ship.position().x, y});
}
