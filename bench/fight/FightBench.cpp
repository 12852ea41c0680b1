// A fight far more crowded than any stage: 100 monsters that think and strike, and 300 bullets in
// the air at all times, beside only posing and drawing the same figures, and beside a fight with
// four times as many of both. No file may be read meanwhile.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include <ctime>
#include <fstream>

#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/GameApplication.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "bench/Limits.h"
#include "engine/app/Director.h"
#include "engine/app/Random.h"
#include "engine/base/Log.h"

namespace {

namespace fs = std::filesystem;

constexpr bench::Limit kLimits[] = {{"against_figures_alone", 2}, {"fourfold", 6}, {"reads", 0}};

constexpr float kFrame = float{GameApplication::kFrameInterval};
constexpr int kMonsters = 100;
constexpr size_t kBullets = 300;
constexpr int kWarmUpFrames = 135;
constexpr int kFrames = 900;
constexpr unsigned kStage = 10101;
constexpr uint32_t kKinds[] = {101, 202, 301, 506, 608, 1101, 1506, 1804, 1908};
constexpr uint32_t kEndlessHealth = 2000000000;

double processorSeconds(const auto& work) {
  const std::clock_t start = std::clock();
  work();
  return static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

// Of the whole process so far, as Linux counts them; asking is a read too.
long readCalls() {
  std::ifstream counts("/proc/self/io");
  std::string name;
  long value = 0;
  while (counts >> name >> value && name != "syscr:") {
  }
  return value;
}

class Crowd : public CBaseFightScene {
public:
  explicit Crowd(int times) : m_times(times) {}

  void onEntered() override {
    CBaseFightScene::onEntered();
    startFight();
  }

private:
  void loadMonsterRes() override {
    for (const uint32_t kind : kKinds) loader().loadMonsterResByCfg(rowOf(kind));
  }

  void initMonster() override {
    for (int i = 0; i < kMonsters * m_times; ++i) {
      const auto monster = CEnemy::create(rowOf(kKinds[i % std::size(kKinds)]), nullptr);
      monster->SetEnityPosition(anywhere());
      roster().addMonster(*monster, false);
    }
    m_gunner = roster().addHero(getMainHero().getObj(), anywhere());
  }

  // One gunner fires from everywhere, in place of the fifty that it would take.
  void brushMonsterLogic(float) override {
    while (field().bullets.getHeroBullets().size() < kBullets * m_times) {
      m_gunner->SetEnityPosition(anywhere());
      m_gunner->turnAround();
      field().bullets.FireABulletEvent(*m_gunner);
    }
  }

  static vo::MonsterCfg rowOf(uint32_t kind) {
    vo::MonsterCfg row = *the<CMonsterCfgMaster>().GetMonsterCfgByID(kind);
    row.set_hp(kEndlessHealth);
    return row;
  }

  eng::Point anywhere() const {
    const auto below = [](float bound) {
      return static_cast<float>(eng::random().below(static_cast<int>(bound)));
    };
    return {below(getShownGround().width), below(getWalkHeight())};
  }

  const int m_times;
  CMainHero* m_gunner = nullptr;
};

// Seconds per frame.
struct Cost {
  double fight = 0;
  double figuresAlone = 0;
  long reads = 0;
};

class Game {
public:
  // False when the content is not built.
  bool start() {
    if (!m_stepper.launched() || CCfgLoader().LoadAllCfg() != 0) return false;
    // The title comes first, or it would take the fight's place.
    for (int i = 0; i < kWarmUpFrames && !BaseScene::running(); ++i) frame();
    UserInfo& player = the<UserObj>().info;
    player.showID = 1;
    player.level = 1;
    player.HP = kEndlessHealth;
    player.ATK = 100;
    player.atkType = 1;
    player.atkSpeed = 5080;
    player.weaponCfgID = CMainHero::kFirstWeapon;
    return BaseScene::running() != nullptr;
  }

  // Both in turns, so that whatever else the machine does meets both alike.
  Cost measure(int times) {
    enter(times);
    Cost cost;
    const long first = readCalls(), before = readCalls();
    for (int i = 0; i < kFrames; ++i) {
      cost.fight += processorSeconds([&] { frame(); }) / kFrames;
      cost.figuresAlone += processorSeconds([&] { poseAndDraw(); }) / kFrames;
    }
    cost.reads = readCalls() - before - (before - first);
    return cost;
  }

private:
  static eng::Setup setup() {
    const std::unique_ptr<char, decltype(&SDL_free)> programs(SDL_GetBasePath(), &SDL_free);
    return {.resources = fs::path(programs.get()) / "../resources",
            .writable = fs::temp_directory_path() / "vondu_bench"};
  }

  void enter(int times) {
    eng::random().seed(1);
    const auto scene = eng::make<Crowd>(times);
    scene->loadCfg(kStage);
    scene->loadRes();
    while (!scene->loadNextRes()) {
    }
    SceneManager::sharedSceneManager().enterScene(scene, true, false);
    for (int i = 0; i < kWarmUpFrames; ++i) frame();
  }

  void frame() {
    eng::director().frame(kFrame);
    m_stepper.draw();
    eng::emptyReleasePool();
  }

  void poseAndDraw() {
    eng::advanceArmatures(0);
    m_stepper.draw();
  }

  eng::Stepper m_stepper{setup(), [] { return std::make_unique<GameApplication>(); }};
};

void BM_CrowdedFight(benchmark::State& state) {
  eng::setLogToConsole(false);
  Game game;
  if (!game.start()) return state.SkipWithError("the game does not start");
  for ([[maybe_unused]] auto _ : state) {
    const Cost crowd = game.measure(1), fourfold = game.measure(4);
    state.SetIterationTime(crowd.fight);
    state.counters["against_figures_alone"] = crowd.fight / crowd.figuresAlone;
    state.counters["fourfold"] = fourfold.fight / crowd.fight;
    state.counters["percent_of_frame"] = crowd.fight / kFrame * 100;
    state.counters["reads"] = static_cast<double>(crowd.reads + fourfold.reads);
  }
}
BENCHMARK(BM_CrowdedFight)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace

int main(int count, char** arguments) { return bench::run(count, arguments, kLimits); }
