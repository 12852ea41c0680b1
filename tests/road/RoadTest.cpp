// The main road from the title to the last task, by a newcomer who is given nothing. He does what
// the screen suggests: hears each story, follows each guide, taps the task and fights by pad and
// fire button. Once beaten, he fetches gold from the store, which opens the auto fight to him.
#include "Classes/CfgMaster/GuideCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/guide/GuideView.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/task/TaskControl.h"
#include "engine/ui/Pointer.h"
#include "tests/player/NewcomerTest.h"

using testing::Contains;
using testing::HasSubstr;

namespace {

constexpr uint32_t kStagesOfAChapter = 15;
// With 0.25 s after each move this is at least 375 seconds of the game, and more when a move
// itself waits or fights.
constexpr int kMostMovesOfATask = 1500;
constexpr int kMostDefeats = 3;
constexpr double kLongestFight = 300;  // seconds

// doTask() calls move() until another task has come, and each move does one thing that the screen
// asks for. What a fight has led to is not handed back; the next move reads it from the panels.
// The defeats are counted over the whole road, not for each task.
class RoadTest : public NewcomerTest {
protected:
  static const vmsg::CSTask& task() { return the<TaskControl>().getCurTask(); }

  void doTask() {
    const uint32_t id = task().taskid();
    for (int moves = 0; task().taskid() == id; ++moves) {
      // The fourth defeat is one too many. The picture is saved before the throw, as it shows
      // where he stood.
      if (moves == kMostMovesOfATask || m_defeats > kMostDefeats) {
        game.savePicture("road_given_up.png");
        throw std::runtime_error("he is stuck at task " + std::to_string(id));
      }
      move();
      game.run(0.25);
    }
  }

private:
  // The order is the rule here: stories and guides come before results, results before the map,
  // and Escape only when a panel offers none of these taps. Putting Escape earlier would close
  // panels that he still has to answer. While something loads he does nothing.
  void move() {
    if (BasePanel::getIsInLoading() || SceneManager::sharedSceneManager().isLoading()) return;
    if (tapAny({"dialog_layout", "bg_mask", "LevelUpPanel/ok_btn"})) return;
    if (isGuidePointing()) return followGuide();
    if (tapAny({"CLevelEnterPanel/enter_btn", "CResultPanel/sure_btn", "CArenaResultPanel/sure_btn", "CNihilityResultPanel/sure_btn"})) return;
    if (tapAny({"CFailPanel/exit_btn"})) return void(++m_defeats);
    // Only a task in progress sends him into a stage; a finished one must first be handed in
    // through followTask().
    if (task().taskstat() == vmsg::TASK_IN_PROGRESS && tapAny({nextStage()})) return;
    if (UIBoxLayer::isAnyPanelOpen()) return game.hit("Escape");
    if (CBaseFightScene::running()) return fight();
    if (!the<CityControl>().isHeroMoving() && !the<GuideControl>().isGuideDuring()) followTask();
  }

  bool tapAny(std::initializer_list<std::string> names) {
    for (const std::string& name : names) {
      const eng::ui::Widget* const widget = game.find(name);
      // A widget that is there but covered or off the screen is passed over for the next name, so
      // the list is an order of preference and at most one is tapped.
      if (!widget || !eng::ui::isInReach(*widget)) continue;
      game.tap(*widget);
      return true;
    }
    return false;
  }

  // The view may be there without a hole, and then there is nothing to tap.
  bool isGuidePointing() const {
    const auto* const guide = dynamic_cast<const GuideView*>(game.find("guide_view"));
    return guide && guide->hole();
  }

  // Cells are counted from 0 in each chapter: after 7 stages won it is cell 7, after 15 it is cell
  // 0 of the next chapter.
  std::string nextStage() {
    const uint32_t won = storedRole().player().newestwarmapid();
    return "war_map_cell_" + std::to_string(won % kStagesOfAChapter);
  }

  void fight() {
    // Before the clock of the fight runs, and after its end, there is nothing to steer.
    if (scene().isFightOver() || scene().fightTime() == 0 || hero().checkIsDied()) return;
    const auto stops = [] { return scene().isFightOver() || UIBoxLayer::isAnyPanelOpen(); };
    if (isVIP()) {
      tapAny({"auto_btn"});
      game.waitFor(stops, kLongestFight);
    } else {
      fightUntil(stops, kLongestFight);
    }
    std::printf("task %2u, stage %2u: %3.0f s, health %3.0f%%\n", task().taskid(),
                the<CFightObj>().getFightMapID(), scene().fightTime(),
                100.0 * hero().getHP() / hero().getMaxHP());
  }

  // What a finished task brings comes after a moment; he does not run away from it.
  void followTask() {
    const auto comes = [this] {
      return UIBoxLayer::isAnyPanelOpen() || game.has("bg_mask") || game.has("dialog_layout") ||
             the<GuideControl>().isGuideDuring();
    };
    if (game.waitFor(comes, 2)) return;
    // One purchase is enough: as soon as VIPLv is above 0, he goes back to the task.
    if (m_defeats > 0 && !isVIP()) return fetchGold();
    tapAny({"task_trace_layout"});
  }

  static bool isVIP() { return the<UserObj>().info.VIPLv > 0; }
  void fetchGold() {
    game.tap("gold_add_btn");
    // The item is tapped only when the store has answered.
    waitForReply(vmsg::CMD_GOLD_QUERY_STORE);
    game.tap("RmbShopPanel/item_1");
    waitForReply(vmsg::CMD_GOLD_BUY_STORE);
  }

  int m_defeats = 0;
};

TEST_F(RoadTest, FromTheTitleToTheLastTask) {
  makeRole();
  passLessons();
  settle();
  while (task().taskid() <= the<TaskControl>().getMaxTaskID()) doTask();

  EXPECT_EQ(storedRole().player().newestwarmapid(), the<CWarMapCfgMaster>().rows().rbegin()->id());
  EXPECT_THAT(game.log(), Not(Contains(HasSubstr("guide ================ error"))));
  for (const auto& guide : the<GuideCfgMaster>().rows()) {
    // The blank that is added to this in the check below keeps guide 1 from being found in the
    // line of guide 12.
    const std::string end = "guide ================ end GuideID=" + std::to_string(guide.guideid());
    EXPECT_THAT(game.log(), Contains(HasSubstr(end + " "))) << guide.guidename();
  }
}

}  // namespace
