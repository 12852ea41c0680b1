#include "tests/road/Traveller.h"

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/task/TaskControl.h"
#include "engine/base/Log.h"
#include "server/Clock.h"

namespace {

constexpr int kMostMoves = 1500;      // of a task, or of the way home
constexpr uint32_t kTiredBelow = 20;  // stamina
// In seconds of the game.
constexpr double kMoment = 0.25;
constexpr double kPatience = 20;
constexpr double kLongestStage = 300;

}  // namespace

// --- Tasks

const vmsg::CSTask& Traveller::task() { return the<TaskControl>().getCurTask(); }

void Traveller::doTask() {
  const uint32_t id = task().taskid();
  eng::log("[road]task %u", id);
  m_defeats = 0;
  for (int moves = 0; task().taskid() == id; ++moves) {
    if (moves == kMostMoves || m_defeats > kMostDefeats)
      giveUp("he is stuck at task " + std::to_string(id));
    if (!isWaiting() && !answerScreen()) moveOnInTask();
    game.run(kMoment);
  }
}

void Traveller::moveOnInTask() {
  const bool isEager = task().taskstat() == vmsg::TASK_IN_PROGRESS && !m_feelsWeak;
  const uint32_t cell = storedRole().player().newestwarmapid() % kStagesOfAChapter;
  if (isEager && tapAny({"CLevelEnterPanel/enter_btn"})) return;
  // The next stage lies in the last chapter that is open.
  if (isEager && tapAny({"next_btn"})) return game.run(1);
  if (isEager && tapAny({"war_map_cell_" + std::to_string(cell)})) return;
  if (UIBoxLayer::isAnyPanelOpen()) return game.hit("Escape");
  if (CBaseFightScene::running()) return fight(kLongestStage);
  if (!the<CityControl>().isHeroMoving() && !isAnythingComing()) followTask();
}

// A day has so much stamina, and so many fights in each stage.
bool Traveller::needsSleep() {
  const server::Role role = storedRole();
  const int next = static_cast<int>(role.player().newestwarmapid());
  const bool isStageUsedUp =
      next < role.stages_size() && role.stages(next).fightcnt() >= role.stages(next).totalcnt();
  return isStageUsedUp || role.player().remainmanual() < kTiredBelow;
}

void Traveller::followTask() {
  if (m_feelsWeak) return grow();
  if (needsSleep()) return sleep();
  tapAny({"task_trace_layout"});
}

// --- Getting about

bool Traveller::isWaiting() {
  return BasePanel::getIsInLoading() || SceneManager::sharedSceneManager().isLoading();
}

// What a finished task or fight brings comes after a moment; he does not run away from it.
bool Traveller::isAnythingComing() {
  const auto comes = [this] {
    return UIBoxLayer::isAnyPanelOpen() || game.has("bg_mask") || game.has("dialog_layout") ||
           the<GuideControl>().isGuideDuring();
  };
  return game.waitFor(comes, 2);
}

// Stories, guides and results leave him no choice. False when there is none of them.
bool Traveller::answerScreen() {
  if (tapAny({"dialog_layout", "bg_mask", "LevelUpPanel/ok_btn"})) return true;
  if (guideHole()) {
    followGuide();
    return true;
  }
  // Beaten, he takes the panel's advice to see to his weapons, once it has any.
  if (!tapAny({"CFailPanel/entry_3", "CFailPanel/exit_btn"}))
    return CBaseFightScene::running() && tapAny({"sure_btn"});
  ++m_defeats;
  m_feelsWeak = true;
  return true;
}

void Traveller::tapThrough(const Taps& widgets) {
  for (const std::string& name : widgets) tapWhenInReach(name);
}

void Traveller::pause() {
  settle();
  game.waitFor([] { return !isWaiting(); }, kPatience);
  game.run(0.5);
}

void Traveller::goHome() {
  for (int moves = 0; moves < kMostMoves; ++moves, game.run(kMoment)) {
    if (isWaiting() || answerScreen()) continue;
    if (UIBoxLayer::isAnyPanelOpen())
      game.hit("Escape");
    else if (!the<CityControl>().isInCity())
      tapAny({"back_btn"});
    else if (!isAnythingComing())
      return;
  }
  giveUp("he finds no way home");
}

void Traveller::sleep() {
  advance(server::kSecondsOfDay);
  goHome();
}

void Traveller::giveUp(const std::string& why) {
  game.savePicture("road_given_up.png");
  throw std::runtime_error(why);
}

// --- Fighting

void Traveller::fight(double seconds) {
  const auto isOut = [] {
    return !CBaseFightScene::running() || isWaiting() || scene().isFightOver() ||
           hero().checkIsDied() || UIBoxLayer::isAnyPanelOpen();
  };
  if (isOut() || scene().fightTime() == 0) return;

  const auto needsMedicine = [] {
    return hero().getHP() < hero().getMaxHP() / 3 &&
           the<BagControl>().getItemCnt(ConstHelper(CONST_MEDICINE_ITEM)) > 0;
  };
  const double end = scene().fightTime() + seconds;
  fightUntil([&] { return isOut() || scene().fightTime() >= end || needsMedicine(); }, 2 * seconds);
  if (!isOut() && needsMedicine()) game.hit("E");
}
