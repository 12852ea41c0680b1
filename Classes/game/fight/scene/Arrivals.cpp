/*
 * Brings monsters onto the stage and keeps a list, m_coming, of those that are announced but not
 * yet in the fight, so that room can be reckoned for them. Flashes and passengers of a car stand
 * in that list until an event of their animation or activation reports them, and hasCome then
 * strikes them off once. Walkers and sleepers join the roster directly. update serves only the
 * cars that have stopped, and clear drops whatever is still on its way.
 */
#include "Classes/game/fight/scene/Arrivals.h"

#include <algorithm>

#include "Classes/basic/widget/Effects.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/fight/rules/KeyFrames.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/CEnemy.h"
#include "engine/actions/Actions.h"

using namespace eng;

namespace {

constexpr float kNearEnough = 20;
constexpr float kCarSpeed = 600;
constexpr float kCarStopSeconds = 0.4f;
constexpr float kSecondsPerPassenger = 0.2f;

int figureZ(Point place) { return CInstanceUtils::GetZOrderByType(Z_FIGURES, place.y); }

// The way only sets the duration: 300 units take half a second.
Ref<Action> drive(Point target, float way) { return make<MoveTo>(way / kCarSpeed, target); }

}  // namespace

void Arrivals::brushOneMonster(CEnemyData& placement) {
  const auto row = m_scene.monsterRow(placement);
  if (!row) return;
  if (row->actions().emerge() == kInFlash) return brushInFlash(placement);
  m_scene.roster().addOneMonster(placement, true);
}

void Arrivals::brushInFlash(CEnemyData& placement) {
  const Point place = m_scene.placeOf(placement.X, placement.Y);
  Armature* const flash =
      playOnce(*m_scene.getSceneForeground(), "ut00038", place, figureZ(place) + 10);
  if (!flash) {
    // Without the flash no frame event would ever bring the monster, so it comes at once.
    m_scene.roster().addOneMonster(placement, false);
    return;
  }
  // Listed while the flash plays, so that countComing and isComing already reckon with the
  // monster.
  m_coming.push_back({flash, &placement});
  flash->onFrame({this, [this, held = Ref(&placement)](Armature& shown, const FrameEvent& frame) {
                    // hasCome strikes the flash off the list, so a second event with this key, or
                    // one after clear, brings nobody.
                    if (hasKey(frame.text, "chuxian") && hasCome(shown))
                      m_scene.roster().addOneMonster(*held, false);
                  }});
}

void Arrivals::brushOneMonsterWithWalkIn(CEnemyData& placement) {
  CEnemy* const monster = m_scene.roster().addOneMonster(placement, false);
  if (!monster) return;

  const Rect shown = m_scene.getShownGround();
  const bool fromLeft = placement.Type == MONSTER_APPEAR_FROM_LEFT;
  // Positive from the left, negative from the right. With the left screen edge at 100 and 30 from
  // centre to side, the monster starts at 70 and walks to 130.
  const float inward = monster->getCenterToSides() * (fromLeft ? 1.f : -1.f);
  const float screenEdge = fromLeft ? shown.x : shown.right();
  const Rect& bounds = m_scene.getViewBounds();
  const float y = monster->position().y;

  // Set before moveToDst, which may call back at once: set afterwards, they would undo what the
  // callback has just restored.
  monster->setIsInvincible(true);
  monster->setIsControlledByAI(false);
  monster->SetEnityPosition({screenEdge - inward, y});
  // When the screen's edge lies outside the view bounds, the goal is reckoned from the edge of the
  // bounds instead.
  moveToDst(*monster, {std::clamp(screenEdge, bounds.x, bounds.right()) + inward, y}, kNearEnough,
            {monster, [monster] {
               monster->setIsInvincible(false);
               monster->setIsControlledByAI(true);
             }});
}

void Arrivals::moveToDst(CQStageEntity& fighter, Point target, float nearEnough,
                         Handler<> onArrived) {
  if (fighter.position().distance(target) < nearEnough) return onArrived();
  // The exchange empties the stored handler before it is called, so the ends of later walks find
  // nothing left to run, even when the callback itself starts a new walk.
  fighter.AddEventListener(CQStageEntity::WALK_DONE_EVENT,
                           [onArrived]() mutable { std::exchange(onArrived, {})(); });
  fighter.WalkTo(target);
}

void Arrivals::brushFromCar(CEnemyData& placement) {
  const Ref<Armature> car = make<Armature>(kCar);
  const Point place = m_scene.placeOf(placement.X, placement.Y);
  const Rect stage = m_scene.getStageRect();
  const float half = car->size().width / 2;

  car->setPosition(stage.right() + half, place.y);
  car->setScaleX(-1);  // figures are drawn looking right
  car->play("run", Armature::Loop::Forever);
  m_scene.getSceneForeground()->add(car, figureZ(place));
  // Watched, since the car removes itself at the end of its sequence and clear may come later.
  m_cars.emplace_back(car);

  const auto unload = [this, held = Ref(&placement)] {
    // Unloading hangs on the placement, not on the car: five monsters take about 1 second, while
    // the car leaves after 0.4.
    m_unloading.push_back({held, kSecondsPerPassenger});
  };
  // Empty it is off in a hurry: far beyond the edge, in the time that it takes to get there.
  car->run(sequence({drive({place.x - half, place.y}, stage.right() - place.x + half),
                     make<Call>(Handler<Node&>{this, unload}), make<Delay>(kCarStopSeconds),
                     drive({stage.x - place.x - half, place.y}, place.x - stage.x - half),
                     make<RemoveSelf>()}));
}

void Arrivals::update(float seconds) {
  // A car leaves the list on the update after its last passenger, and one with an empty placement
  // lets nobody out.
  std::erase_if(m_unloading, [](const Unloading& car) { return car.placement->Num <= 0; });
  for (Unloading& car : m_unloading) {
    car.untilNext -= seconds;
    if (car.untilNext > 0) continue;
    // Added rather than reset, so that the overshoot counts: 0.05 left and a frame of 0.1 give
    // -0.05, and the next wait is 0.15. At most one passenger per car gets out in a frame.
    car.untilNext += kSecondsPerPassenger;
    brushFromCarOne(*car.placement);
  }
}

void Arrivals::brushFromCarOne(CEnemyData& placement) {
  // Counted off before the monster is made, so that a placement whose monster cannot be made still
  // runs out.
  --placement.Num;
  CEnemy* const monster = m_scene.roster().addOneMonster(placement, true);
  if (!monster) return;

  // While it climbs out it stands in m_coming instead of the roster. The listener that enlists it
  // again must be in place before Active is called.
  m_scene.roster().delist(*monster);
  m_coming.push_back({monster, &placement});
  monster->AddEventListener(CEnemy::ACTIVE_COMPLETE_EVENT, {this, [this, monster] {
                                                              if (hasCome(*monster))
                                                                m_scene.roster().enlist(*monster);
                                                            }});
  monster->Active();
}

void Arrivals::initSleepMonster(CEnemyData& placement) {
  CEnemy* const monster = m_scene.roster().addOneMonster(placement, true);
  if (!monster) return;
  monster->SleepAct();
  m_sleepers.emplace_back(monster);
}

bool Arrivals::wakeSleepers(int touchID, float time) {
  // Sleepers that are gone or already active go first, because the second pass uses each one
  // without asking whether it still exists.
  std::erase_if(m_sleepers, [](const Watched<CEnemy>& sleeper) {
    return !sleeper || sleeper.get()->getIsActivate();
  });
  return std::erase_if(m_sleepers, [&](const Watched<CEnemy>& sleeper) {
    CEnemyData& placement = *sleeper.get()->getMonsterObj();
    // One call wakes all that wait for this line, but each takes one from its placement's Num:
    // three sleepers with a Num of 2 leave one asleep.
    if (placement.TouchId != touchID || placement.Num < 1) return false;
    --placement.Num;
    placement.cameAt(time);
    sleeper.get()->Active();
    return true;
  });
}

bool Arrivals::isComing(const CEnemyData& placement) const {
  return std::any_of(m_coming.begin(), m_coming.end(),
                     [&](const Coming& coming) { return coming.placement == &placement; });
}

bool Arrivals::hasCome(const Node& node) {
  return std::erase_if(m_coming, [&](const Coming& coming) { return coming.node == &node; });
}

void Arrivals::clear() {
  // The list is emptied before any node is removed, so that whatever the removal sets off finds
  // nobody expected.
  for (const Coming& coming : std::exchange(m_coming, {})) {
    // A monster still climbing out is off the roster, so its blocks in the grid are released here
    // by its id.
    m_scene.getGrid().removeBlocksInSize(coming.node->id());
    coming.node->removeFromParent();
  }
  for (const Watched<Node>& car : std::exchange(m_cars, {})) {
    if (car) car.get()->removeFromParent();
  }
  m_unloading.clear();
  m_sleepers.clear();
}
