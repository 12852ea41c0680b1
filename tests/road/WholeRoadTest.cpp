// The main road from the title to the last task, by a newcomer who is given nothing. He does what
// the screen suggests: hears each story, follows each guide, taps the task and fights by pad and
// fire button. Beaten, he puts on what he has found, feeds his weapon and fetches gold
// from the store, which opens the auto fight to him.
#include "Classes/CfgMaster/GuideCfgMaster.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/guide/GuideView.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/task/TaskControl.h"
#include "tests/player/NewcomerTest.h"

using testing::Contains;
using testing::HasSubstr;

namespace {

constexpr uint32_t kStagesOfAChapter = 15;
constexpr int kMostMovesOfATask = 1500;
constexpr int kMostDefeats = 3;
constexpr double kLongestFight = 300;  // seconds

class WholeRoadTest : public NewcomerTest {
protected:
  static const vmsg::CSTask& task() { return the<TaskControl>().getCurTask(); }

  void doTask() {
    const uint32_t id = task().taskid();
    m_defeats = 0;
    for (int moves = 0; task().taskid() == id; ++moves) {
      if (moves == kMostMovesOfATask || m_defeats > kMostDefeats) {
        game.savePicture("road_given_up.png");
        throw std::runtime_error("he is stuck at task " + std::to_string(id));
      }
      move();
      game.run(0.25);
    }
  }

private:
  void move() {
    if (BasePanel::getIsInLoading() || SceneManager::sharedSceneManager().isLoading()) return;
    if (tapAny({"dialog_layout", "bg_mask", "LevelUpPanel/ok_btn"})) return;
    if (isGuidePointing()) return followGuide();
    if (tapAny({"CLevelEnterPanel/enter_btn", "CResultPanel/sure_btn", "CArenaResultPanel/sure_btn",
                "CNihilityResultPanel/sure_btn"}))
      return;
    if (tapAny({"CFailPanel/exit_btn"})) return noteDefeat();
    const bool isEager = task().taskstat() == vmsg::TASK_IN_PROGRESS && !m_feelsWeak;
    if (isEager && tapAny({nextStage()})) return;
    if (UIBoxLayer::isAnyPanelOpen()) return game.hit("Escape");
    if (CBaseFightScene::running()) return fight();
    if (!the<CityControl>().isHeroMoving() && !the<GuideControl>().isGuideDuring()) followTask();
  }

  bool isGuidePointing() const {
    const auto* const guide = dynamic_cast<const GuideView*>(game.find("guide_view"));
    return guide && guide->hole();
  }

  std::string nextStage() {
    const uint32_t won = storedRole().player().newestwarmapid();
    return "war_map_cell_" + std::to_string(won % kStagesOfAChapter);
  }

  static bool needsMedicine() {
    return hero().getHP() < hero().getMaxHP() / 3 && !hero().checkIsDied() && !isVIP() &&
           the<BagControl>().getItemCnt(ConstHelper(CONST_MEDICINE_ITEM)) > 0;
  }

  void fight() {
    if (scene().isFightOver() || scene().fightTime() == 0 || hero().checkIsDied()) return;
    const auto stops = [] {
      return scene().isFightOver() || UIBoxLayer::isAnyPanelOpen() || needsMedicine();
    };
    const bool isAuto = isVIP() && (scene().control().isAutoFighting() || tapAny({"auto_btn"}));
    isAuto ? game.waitFor(stops, kLongestFight) : fightUntil(stops, kLongestFight);
    if (needsMedicine()) game.hit("E");
  }

  void noteDefeat() {
    ++m_defeats;
    m_feelsWeak = true;
  }

  // What a finished task brings comes after a moment; he does not run away from it.
  void followTask() {
    const auto comes = [this] {
      return UIBoxLayer::isAnyPanelOpen() || game.has("bg_mask") || game.has("dialog_layout") ||
             the<GuideControl>().isGuideDuring();
    };
    if (game.waitFor(comes, 2)) return;
    if (!std::exchange(m_feelsWeak, false)) return void(tapAny({"task_trace_layout"}));
    putOnWhatHeHas();
    feedWeapon();
    if (!isVIP()) fetchGold();
  }

  // --- Growing
  void tapAndSettle(const std::string& widget) {
    game.tap(widget);
    settle();
    game.run(1);
  }
  void closePanels() {
    while (UIBoxLayer::isAnyPanelOpen()) {
      game.hit("Escape");
      game.run(0.5);
    }
  }

  void putOnWhatHeHas() {
    openEntry(ENTRY_ROLE);
    settle();
    tapAndSettle("equip_tab_btn");
    for (int cell = 0; tapAny({"bag_cell_" + std::to_string(cell)});) {
      game.run(1);
      if (!game.has("equip_btn")) break;
      const bool isPlaceTaken = game.has("worn_card");
      tapAndSettle(isPlaceTaken ? "EquipInfoPanel/close_btn" : "equip_btn");
      cell += isPlaceTaken;
    }
    closePanels();
  }

  void feedWeapon() {
    openEntry(ENTRY_WEAPON_LIB);
    waitForReply(vmsg::CMD_WEAPON_QUERY_BAG);
    settle();
    tapAndSettle("CWeaponLibPanelNew/item_0");
    for (tapAndSettle("auto_sel_btn"); tapAny({"do_lv_up_btn"}); tapAny({"auto_sel_btn"}))
      game.run(3);
    closePanels();
  }

  static bool isVIP() { return the<UserObj>().info.VIPLv > 0; }
  void fetchGold() {
    game.tap("gold_add_btn");
    waitForReply(vmsg::CMD_GOLD_QUERY_STORE);
    game.tap("RmbShopPanel/item_1");
    waitForReply(vmsg::CMD_GOLD_BUY_STORE);
  }

  int m_defeats = 0;  // in this task
  bool m_feelsWeak = false;
};

TEST_F(WholeRoadTest, FromTheTitleToTheLastTask) {
  makeRole();
  passLessons();
  settle();
  while (task().taskid() <= the<TaskControl>().getMaxTaskID()) doTask();

  EXPECT_EQ(storedRole().player().newestwarmapid(), 2 * kStagesOfAChapter);
  EXPECT_THAT(game.log(), Not(Contains(HasSubstr("guide ================ error"))));
  for (const auto& guide : the<GuideCfgMaster>().rows()) {
    const std::string end = "guide ================ end GuideID=" + std::to_string(guide.guideid());
    EXPECT_THAT(game.log(), Contains(HasSubstr(end + " "))) << guide.guidename();
  }
}

}  // namespace
