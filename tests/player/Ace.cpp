#include "tests/player/Ace.h"

#include "Classes/basic/map/HudLayer.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/flight/CSkillEffLayer.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/input/Touch.h"
#include "engine/ui/Pointer.h"

using namespace eng;

namespace {

constexpr int kFramesOfAThought = 8;  // nobody is quicker
constexpr float kStep = 60;           // what he walks meanwhile
constexpr float kKnobReach = 30;
constexpr float kLevel = 30;  // near enough in height for every weapon
constexpr float kArm = 190;   // whoever is nearer may strike him
// How far from his prey he likes to be, and where he goes when he hits nothing from there.
constexpr float kDistances[] = {420, 200, 100};
constexpr float kFlightSight = 260;  // how far ahead of a missile he steps aside
constexpr float kDetour = 600;       // that a free line of fire is worth
constexpr float kNever = 1e6f;
constexpr int kThoughtsInCorner = 6;  // before he leaves it, and on his way out

constexpr Point kSteps[] = {{0, 0},  {1, 0},   {1, 1},  {0, 1}, {-1, 1},
                            {-1, 0}, {-1, -1}, {0, -1}, {1, -1}};

Point gap(Point a, Point b) { return {std::abs(a.x - b.x), std::abs(a.y - b.y)}; }

bool isEnemy(const CQStageEntity& fighter) {
  return fighter.getRoleParty() == ROLE_PARTY_ENEMY && !fighter.checkIsDied();
}

// Whether nothing stands between two places.
bool isClear(const CBaseFightScene& fight, Point from, Point to) {
  const float steps = std::ceil(from.distance(to) / (kStep / 3));
  for (float i = 0; i <= steps; ++i) {
    if (!fight.getGrid().isPointCanWalk(from + (to - from) * (i / std::max(steps, 1.f))))
      return false;
  }
  return true;
}

// Whether something between them would catch his shots.
bool hasCover(const CBaseFightScene& fight, Point from, const CQStageEntity& prey) {
  const float way = std::abs(prey.position().x - from.x) - prey.getBlockSize().width;
  const float side = from.x < prey.position().x ? 1 : -1;
  for (float x = 0; x < way; x += kStep / 3) {
    for (const float y : {-kLevel, 0.f, kLevel}) {
      if (fight.getGrid().getPointInRect(from + Point{side * x, y})) return true;
    }
  }
  return false;
}

// Where he can walk straight to on his way there.
Point nextCorner(const CBaseFightScene& fight, Point from, Point goal) {
  if (isClear(fight, from, goal)) return goal;
  const std::vector<Point> way = fight.getGrid().findWay(from, goal);
  const auto corner =
      std::ranges::find_if(way, [&](Point point) { return isClear(fight, from, point); });
  if (corner != way.end()) return *corner;
  return way.empty() ? goal : way.back();
}

// Whether a skill of his would reach somebody that far away, or help him.
bool isWorthCasting(const CMainHero& hero, const com::cfg::vo::SkillCfg& skill, Point gap) {
  if (skill.castcondtype() == SKILL_CAST_HP_BELOW)
    return 10000 * hero.getHP() < uint64_t{skill.castcondvalue()} * hero.getMaxHP();
  const auto reach = static_cast<float>(std::max(skill.castdist(), skill.effectx() / 2));
  return gap.x <= reach && gap.y <= static_cast<float>(skill.damagezone()) / 2;
}

}  // namespace

// --- Fingers

void Ace::play() {
  if (m_tapped) touches().ended(TAP, *std::exchange(m_tapped, std::nullopt));
  m_fight = CBaseFightScene::running();
  if (!m_fight || m_fight->isFightPaused() || m_fight->isFightOver() ||
      !m_fight->hud().fireButton().isTouchEnabled() || !ui::isInReach(m_fight->hud().fireButton()))
    return letGo();
  m_hero = &m_fight->getMainHero();
  if (m_frame++ % kFramesOfAThought == 0) think();
}

void Ace::letGo() {
  steer({});
  holdFire(false);
  if (m_tapped) touches().ended(TAP, *std::exchange(m_tapped, std::nullopt));
}

void Ace::steer(Point direction) {
  const bool isDown = touches().isHeld(PAD);
  if (direction == Point{}) {
    if (isDown) touches().ended(PAD, {});
    return;
  }
  const Point place = m_fight->hud().pad().baseCentre() + direction * kKnobReach;
  if (isDown)
    touches().moved(PAD, place);
  else
    touches().began(PAD, place);
}

void Ace::holdFire(bool isHeld) {
  if (isHeld == touches().isHeld(FIRE)) return;
  if (isHeld)
    touches().began(FIRE, m_fight->hud().fireButton().worldRect().middle());
  else
    touches().ended(FIRE, {});
}

void Ace::tapSkill(SkillButton::Kind kind) {
  const auto& button = m_fight->hud().skillButton(kind).widget<ui::Widget>("skill_button");
  if (m_tapped || !ui::isInReach(button)) return;
  m_tapped = button.worldRect().middle();
  touches().began(TAP, *m_tapped);
}

// --- Thoughts

void Ace::think() {
  const Point here = m_hero->position();
  const CQStageEntity* const prey = choosePrey();
  if (!prey) {
    holdFire(false);
    return steer(stepTowards({m_fight->getViewBounds().right() - 100, here.y}));
  }
  const Point off = gap(here, prey->position());
  // A dodge and some wounds end his fire: then he presses anew.
  const bool isSilent = touches().isHeld(FIRE) && m_hero->IsShootable() && !m_hero->isShooting();
  holdFire(off.x < m_hero->getBulletDamageRangeWidth() && off.y < 2 * kLevel && !isSilent);
  castAt(*prey);
  judgeShots(*prey);
  if (isCornered())
    steer({0, here.y < m_fight->getViewBounds().middle().y ? 1.f : -1.f});
  else
    steer(stepTowards(placeToShoot(*prey)));
  if (isAboutToBeHit()) tapSkill(SkillButton::DODGE);
}

// Fleeing, he may end in a corner: with the pad held against the ground's edge, or where each step
// leads past the next corner of his way. Then he leaves it before he thinks of anything else.
bool Ace::isCornered() {
  const Point here = m_hero->position();
  const bool isUseless = touches().isHeld(PAD) || !touches().isHeld(FIRE);
  const bool isStopped = here == std::exchange(m_lastPlace, here) && isUseless;
  if (m_thoughtsOut > 0) return m_thoughtsOut-- > 1;
  m_thoughtsStopped = isStopped ? m_thoughtsStopped + 1 : 0;
  if (m_thoughtsStopped == kThoughtsInCorner) m_thoughtsOut = kThoughtsInCorner;
  return m_thoughtsOut > 0;
}

// The nearest; one above or below him is further away than it looks. He does not leave it for one
// that is a few steps nearer.
const CQStageEntity* Ace::choosePrey() {
  const CQStageEntity* prey = nullptr;
  float shortest = kNever;
  for (const CQStageEntity& fighter : m_fight->roster().getStageEntities()) {
    if (!isEnemy(fighter)) continue;
    const Point off = gap(m_hero->position(), fighter.position());
    const float way = off.x + 2 * off.y - (fighter.id() == m_prey ? 2 * kStep : 0);
    if (way >= shortest) continue;
    shortest = way;
    prey = &fighter;
  }
  if (const uint64_t id = prey ? prey->id() : 0; std::exchange(m_prey, id) != id)
    m_vainThoughts = 0;
  return prey;
}

// Something may catch his shots that he could walk past, or he has been too careful to aim.
void Ace::judgeShots(const CQStageEntity& prey) {
  const bool isHit = prey.getHP() < std::exchange(m_preyHP, prey.getHP());
  if (isHit)
    m_vainThoughts = std::max(m_vainThoughts - kPatience / 2, 0);
  else if (gap(m_hero->position(), prey.position()).x < kDistances[0] + kStep)
    m_vainThoughts = (m_vainThoughts + 1) % (kPatience * std::ssize(kDistances));
}

// Level with it, on the side and at the distance that cost him least. He does not waver between
// the sides.
Point Ace::placeToShoot(const CQStageEntity& prey) {
  const Point there = prey.position();
  const float range = m_hero->getBulletDamageRangeWidth() * 0.7f;
  const float distance = std::min(range, kDistances[m_vainThoughts / kPatience]);
  Point best = there;
  float cheapest = kNever;
  for (const float share : {1.f, -1.f, 0.7f, -0.7f, 0.4f, -0.4f}) {
    const Point place = there + Point{share * distance, 0};
    if (!m_fight->getViewBounds().contains(place) || !m_fight->getGrid().isPointCanWalk(place))
      continue;
    const float change = share * m_side < 0 ? 2 * kStep : 0;
    const float cover = hasCover(*m_fight, place, prey) ? kDetour : 0;
    const float cost = m_hero->position().distance(place) + dangerAt(place) + change + cover;
    if (cost >= cheapest) continue;
    cheapest = cost;
    best = place;
  }
  m_side = best.x - there.x;
  return best;
}

// The best of the pad's directions, or none.
Point Ace::stepTowards(Point goal) const {
  const Point here = m_hero->position();
  const Point next = nextCorner(*m_fight, here, goal);
  Point best;
  float cheapest = kNever;
  for (const Point& direction : kSteps) {
    const Point place = here + direction.unit() * kStep;
    if (!isClear(*m_fight, here, place)) continue;
    const float cost = place.distance(next) + dangerAt(place);
    if (cost >= cheapest) continue;
    cheapest = cost;
    best = direction;
  }
  return best;
}

float Ace::dangerAt(Point place) const {
  float danger = 0;
  for (const CQStageEntity& fighter : m_fight->roster().getStageEntities()) {
    const Point off = gap(place, fighter.position());
    if (isEnemy(fighter) && off.y < kArm / 2) danger += std::max(kArm - off.x, 0.f);
  }
  for (const CSkillEffLayer& effect : m_fight->field().skills.getSkills()) {
    if (effect.cast().party != ROLE_PARTY_ENEMY) continue;
    const float offLane = std::abs(place.y - effect.getZalias());
    const float ahead = (place.x - effect.position().x) * effect.cast().facing;
    if (ahead > -kArm / 2 && ahead < kFlightSight) danger += 2 * std::max(kArm / 2 - offLane, 0.f);
  }
  return isBold() ? danger / 4 : danger;
}

bool Ace::isAboutToBeHit() const {
  const Point here = m_hero->position();
  for (const CQStageEntity& fighter : m_fight->roster().getStageEntities()) {
    const Point off = gap(here, fighter.position());
    if (isEnemy(fighter) && fighter.skills().isCasting() && off.x < kArm && off.y < kArm / 2)
      return true;
  }
  return false;
}

void Ace::castAt(const CQStageEntity& prey) {
  const Point off = gap(m_hero->position(), prey.position());
  for (const SkillButton::Kind kind : {SkillButton::WEAPON_SKILL, SkillButton::EVOLUTION_SKILL}) {
    const std::span<const CQSkillCell> cells = m_hero->skills().cells();
    if (kind < cells.size() && cells[kind].SkillID != 0 &&
        isWorthCasting(*m_hero, cells[kind].Cfg, off))
      tapSkill(kind);
  }
}
