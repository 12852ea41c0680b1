/*
 * Brings a player into a fight and lends the test his fingers. The ways in all end in
 * waitForFight(), which forgets what was held before and throws if no fight gets going. After that
 * the test works on the running scene: it puts monsters there, steers and fires by touch, or
 * leaves the playing to Ace through fightUntil(). Two flags remember which fingers are down, so
 * that repeated calls neither press nor lift twice.
 */
#include "tests/player/FightTest.h"

#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/basic/map/HudLayer.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/files/Files.h"

using namespace eng;

namespace {

// Ace's fingers count from 101, so these are never his.
constexpr int kPadFinger = 1;
constexpr int kFireFinger = 2;
constexpr unsigned kFirstStageScene = 10101;

// The least that a mode can be.
class Field : public CBaseFightScene {
  void initMap() override {
    CBaseFightScene::initMap();
    // After the base class, since the width is read from the map. The whole ground is in view at
    // once.
    setViewBounds({0, 0, static_cast<float>(getMap().stageWidth()), getWalkHeight()});
  }
  void onEntered() override {
    CBaseFightScene::onEntered();
    startFight();
  }
};

}  // namespace

// --- The way in

void FightTest::enterStage(uint32_t stage, const RoleChange& change) {
  enterGame([&](server::Role& role) {
    // For stage 10102 the newest one won is 10101. The test's own change comes last and may
    // overrule this and the level.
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
  // Loads here to the end, until loadNextRes() has nothing left, before the field is entered.
  field->loadRes();
  while (!field->loadNextRes()) continue;
  enter(field);
  waitForFight();
}

void FightTest::jumpIntoStage(FightType type, uint32_t stage, unsigned sceneID) {
  director().pause();
  SceneManager& scenes = SceneManager::sharedSceneManager();
  // Takes the old fight off the stage before the type and the map change under it.
  enter(make<EmptyScene>());
  the<CFightObj>().setFightType(type);
  the<CFightObj>().setFightMapID(stage);
  scenes.enterScene(sceneID);
  // A load that takes longer is not reported here; waitForFight() throws if no fight comes of it.
  game.waitFor([&] { return !scenes.isLoading(); }, 30);
  director().resume();
  waitForFight();
}

void FightTest::waitForFight() {
  // Flags left from an earlier fight would make the first holdFire() return without a touch.
  m_isSteering = m_isFiring = false;
  // running() is asked first, because scene() throws when there is no fight.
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
    // The dead may still be in the roster. The cast is unchecked and relies on isEnemyMonster().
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
  // Must come before the monster is added, as an empty field has loaded none for it.
  scene().loader().loadMonsterResByCfg(scene().monsterRow(*placement).value());

  const Ref<CEnemy> monster = scene().roster().addOneMonster(*placement, false);
  monster->setIsControlledByAI(false);
  return monster;
}

void FightTest::kill(CQStageEntity& fighter) {
  // With 150 points left it takes 300, so rounding to float leaves no remainder.
  fighter.HurtWithDamage(2 * static_cast<float>(fighter.getHP()));
}

// --- The player's fingers

void FightTest::steer(Point direction) {
  const bool wasSteering = std::exchange(m_isSteering, direction != Point{});
  if (m_isSteering)
    game.hold(kPadFinger,
              scene().hud().pad().baseCentre() - view().visibleOrigin() + direction * 30);
  else if (wasSteering)
    game.lift(kPadFinger);
}

void FightTest::holdFire(bool isHeld) {
  if (std::exchange(m_isFiring, isHeld) == isHeld) return;
  if (isHeld)
    game.hold(kFireFinger, "fire_button");
  else
    game.lift(kFireFinger);
}

bool FightTest::shoots() {
  // Shots already in the air would count as new ones.
  scene().field().clearFlight();
  holdFire();
  const bool hasShot =
      game.waitFor([] { return !scene().field().bullets.getHeroBullets().empty(); }, 5);
  // Also ends a hold that the test had begun before the call.
  holdFire(false);
  return hasShot;
}

bool FightTest::fightUntil(const std::function<bool()>& condition, double seconds) {
  const bool holds = game.waitFor(
      [&] {
        // Asked before each move, so a condition that holds already costs no touch.
        if (condition()) return true;
        m_ace.play();
        return false;
      },
      seconds);
  if (!holds) game.savePicture("fight_given_up.png");
  // Needs no running fight: letting go reads nothing from the scene.
  m_ace.letGo();
  return holds;
}

// --- The game's files

std::filesystem::path FightTest::resources() {
  return std::filesystem::path(files().fullPath("dir_url.json")).parent_path();
}

void FightTest::takeFilesAway() {
  for (const auto& entry : std::filesystem::directory_iterator(resources())) {
    // Removes the links themselves, not what they point to.
    if (entry.path().filename() != "sound") std::filesystem::remove(entry.path());
  }
}
