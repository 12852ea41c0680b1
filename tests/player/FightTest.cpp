#include "tests/player/FightTest.h"

#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/basic/map/HudLayer.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/warmap/CLevelControl.h"

using namespace eng;

namespace {

constexpr int kPadFinger = 1;
constexpr int kFireFinger = 2;
constexpr unsigned kFirstStageScene = 10101;

// The least that a mode can be.
class Field : public CBaseFightScene {
  void initMap() override {
    CBaseFightScene::initMap();
    setViewBounds({0, 0, static_cast<float>(getMap().stageWidth()), getWalkHeight()});
  }
  void onEntered() override {
    CBaseFightScene::onEntered();
    startFight();
  }
};

float signBeyond(float value, float tolerance) {
  return value > tolerance ? 1.f : value < -tolerance ? -1.f : 0.f;
}

}  // namespace

// --- The way in

void FightTest::enterStage(uint32_t stage, const RoleChange& change) {
  enterGame([&](server::Role& role) {
    role.mutable_player()->set_newestwarmapid(stage - 1);
    role.mutable_player()->set_level(the<CWarMapCfgMaster>().GetWarMapCfgByID(stage)->level());
    if (change) change(role);
  });
  the<CLevelControl>().enterStage(stage);
  waitForFight();
}

void FightTest::enterField(const RoleChange& change) {
  enterGame(change);
  // The answer brings the hero's values and the bag; no fight follows it for this type.
  the<CFightObj>().setFightType(static_cast<FightType>(~0u));
  the<CFightControl>().getFightProxy().sendQueryPlayerFightInfo();
  settle();

  const Ref<Field> field = make<Field>();
  field->loadCfg(kFirstStageScene);
  field->loadRes();
  while (!field->loadNextRes()) continue;
  enter(field);
  waitForFight();
}

void FightTest::waitForFight() {
  m_isSteering = m_isFiring = false;
  const auto runs = [] { return CBaseFightScene::running() && scene().fightTime() > 0; };
  if (!game.waitFor(runs, 30)) throw std::runtime_error("no fight has begun");
}

// --- Who is there

CBaseFightScene& FightTest::scene() {
  if (!CBaseFightScene::running()) throw std::runtime_error("no fight is running");
  return *CBaseFightScene::running();
}

std::vector<CEnemy*> FightTest::monsters() {
  std::vector<CEnemy*> alive;
  for (CQStageEntity& fighter : scene().roster().getStageEntities()) {
    if (Roster::isEnemyMonster(fighter) && !fighter.checkIsDied())
      alive.push_back(static_cast<CEnemy*>(&fighter));
  }
  return alive;
}

Ref<CEnemy> FightTest::addMonster(uint32_t id, Point fromHero) {
  const Point place = hero().position() + fromHero;
  const Ref<CEnemyData> placement = make<CEnemyData>();
  placement->Id = static_cast<int>(id);
  placement->X = static_cast<int>(place.x);
  placement->Y = static_cast<int>(scene().placeOf(0, place.y).y);  // the turn is its own reverse
  scene().loader().loadMonsterResByCfg(scene().monsterRow(*placement).value());

  const Ref<CEnemy> monster = scene().roster().addOneMonster(*placement, false);
  monster->setIsControlledByAI(false);
  return monster;
}

void FightTest::kill(CQStageEntity& fighter) {
  fighter.HurtWithDamage(2 * static_cast<float>(fighter.getHP()));
}

// --- The player's fingers

void FightTest::steer(Point direction) {
  const bool wasSteering = std::exchange(m_isSteering, direction != Point{});
  if (m_isSteering)
    game.hold(kPadFinger, scene().hud().pad().baseCentre() + direction * 30);
  else if (wasSteering)
    game.lift(kPadFinger);
}

void FightTest::holdFire(bool isHeld) {
  if (std::exchange(m_isFiring, isHeld) == isHeld) return;
  isHeld ? game.hold(kFireFinger, "fire_button") : game.lift(kFireFinger);
}

bool FightTest::fightUntil(const std::function<bool()>& condition, double seconds) {
  const bool holds = game.waitFor(
      [&] {
        if (condition()) return true;
        fightOneFrame();
        return false;
      },
      seconds);
  steer({});
  holdFire(false);
  return holds;
}

void FightTest::fightOneFrame() {
  const CBaseFightScene* const fight = CBaseFightScene::running();
  if (!fight || fight->isFightPaused() || !fight->hud().fireButton().isTouchEnabled() ||
      fight->getLayer(LAYER_ID_TOP)->childCount() > 0) {
    steer({});
    return holdFire(false);
  }

  // The nearest, or else the way on; a prop in the way is shot to pieces or walked around.
  const Point here = hero().position();
  std::optional<Point> way;
  for (const CEnemy* const monster : monsters()) {
    const Point toMonster = monster->position() - here;
    if (!way || toMonster.length() < way->length()) way = toMonster;
  }
  const float range = hero().getBulletDamageRangeWidth() / 2;
  holdFire(way && std::abs(way->x) < range + 100);
  Point direction = way ? Point{signBeyond(way->x, range), signBeyond(way->y, 12)} : Point{1, 0};
  if (way && std::abs(way->x) < 60)
    direction.x = here.x < fight->getViewBounds().middle().x ? 1 : -1;
  if (!fight->getGrid().isPointCanWalk(here + Point{direction.x * 60, 0}))
    direction.y = std::fmod(fight->fightTime(), 6.f) < 3 ? 1 : -1;
  steer(direction);
}
