// The elite chapters of the war map, and the friend who comes along into a stage.
#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "server/roles/Rivals.h"
#include "tests/stages/WarMapTest.h"

using server::Role;
using testing::HasSubstr;

namespace {

// Neither class adds anything to WarMapTest. TEST_F names a suite after its fixture, so two
// classes make two suites.
class EliteMapTest : public WarMapTest {};
class CompanionTest : public WarMapTest {};

// Fifteen stages won are just enough to open the first elite chapter.
TEST_F(EliteMapTest, AnEliteStageIsWonAndItsChapterReset) {
  enterWith(15);
  tap("elite_tab_btn");
  EXPECT_FALSE(game.has("WarMapPanel/sweep_btn"));
  // Nothing has been fought yet, so agreeing to a reset leads to a second dialog, which needs a
  // tap of its own.
  tap("refresh_btn");
  tap("yes_btn");
  EXPECT_THAT(dialog(), HasSubstr("Nothing to reset"));
  tap("yes_btn");
  tapCell("elite_war_cell_0");
  game.savePicture("stages_elite_entry.png");
  game.tap("enter_btn");
  waitForScene(the<EliteWarMapCfgMaster>().getEliteWarMapCfg(1)->mapid());
  endStage(3);
  ASSERT_TRUE(appears("sure_btn"));
  game.run(1);
  game.savePicture("stages_elite_result.png");
  game.tap("sure_btn");
  backInCity();

  ASSERT_TRUE(appears("WarMapPanel"));
  pause();
  game.savePicture("stages_elite_map.png");
  // The guide points to the next stage to fight: the second cell after the win, and the first
  // again after the reset.
  EXPECT_EQ(map().getGuideNodeByName("elite_war_map_cell"), game.find("elite_war_cell_1"));
  tap("refresh_btn");
  EXPECT_EQ(dialog(), TextStr(1410));
  tap("yes_btn");
  EXPECT_EQ(map().getGuideNodeByName("elite_war_map_cell"), game.find("elite_war_cell_0"));
  // Nothing has been fought since the first reset, but its being used up counts first, and the
  // panel for paying appears instead of the dialog about nothing to reset.
  tap("refresh_btn");
  EXPECT_TRUE(game.has("PromptPayPanel"));
}

TEST_F(EliteMapTest, AnEliteChapterIsSweptWhileTheBagHasRoom) {
  enterGame([](Role& role) {
    winStages(role, 30);
    // Elite stage 5 ends the first chapter, so that one can be swept and the map opens at the
    // second, which cannot.
    role.set_newest_elite_stage(5);
    leaveCells(role, 5);
  });
  openEntry(ENTRY_ELITE_STAGES);
  pause();
  EXPECT_EQ(pictureOf("chapter_title_img"), "war_map/text_chapter_2.png");
  EXPECT_FALSE(game.has("WarMapPanel/sweep_btn"));
  tap("prev_btn");
  game.tap("WarMapPanel/sweep_btn");
  waitForReply(vmsg::CMD_WAR_MAP_SWEEP_ELITE);
  EXPECT_EQ(rowsOf("sweep_info_list"), 0u);  // the first is fought, too
  ASSERT_TRUE(appears("WarSweepInfoPanel/close_btn"));
  // How many stages fit into five cells depends on their awards, so the number is kept and not
  // assumed. The second sweep must then bring the rest, 5 - swept.
  const size_t swept = rowsOf("sweep_info_list");
  EXPECT_TRUE(game.has("bag_full_tip_txt"));
  tap("WarSweepInfoPanel/close_btn");
  tap("WarMapPanel/sweep_btn");
  EXPECT_EQ(dialog(), TextStr(1502));
  tap("yes_btn");

  // An empty bag lets the sweep go on where it stopped. Once all five stages are done for the day,
  // the button is gone.
  changeRole([](Role& role) { role.mutable_bag()->clear_celllst(); });
  tap("WarMapPanel/sweep_btn");
  ASSERT_TRUE(appears("WarSweepInfoPanel/close_btn"));
  pause();
  game.savePicture("stages_elite_sweep.png");
  EXPECT_EQ(rowsOf("sweep_info_list"), 5 - swept);
  EXPECT_FALSE(game.has("bag_full_tip_txt"));
  tap("WarSweepInfoPanel/close_btn");
  EXPECT_FALSE(game.has("WarMapPanel/sweep_btn"));
}

TEST_F(CompanionTest, AFriendComesAlongForTheCoinsThatHeAsks) {
  using server::rivalUin;
  enterWith(3, [](Role& role) {
    for (const uint32_t rival : {9, 1, 4}) role.add_friends(rivalUin(rival));
  });
  changeRole([](Role& role) {
    // A friend stands in this list once for each time he came today, so rival 9 has come twice,
    // rival 1 once and rival 4 not yet.
    for (const uint32_t rival : {9, 9, 1}) role.mutable_daily()->add_companions(rivalUin(rival));
    role.mutable_player()->set_coin(1000);
  });
  // Cells count from 0, so cell 3 is stage 4, the one after the newest that is won.
  tapCell("war_map_cell_3");
  tap("fight_together_btn");
  const auto& friends = dynamic_cast<eng::ui::ListView&>(*game.find("FriendHelpPanel/table"));
  ASSERT_EQ(friends.items().size(), 3u);
  game.tap(*friends.item(2));
  pause();
  EXPECT_EQ(dialog(), TextStr(1103));
  tap("no_btn");
  game.tap(*friends.item(0));
  game.tap(*friends.item(1));
  pause();
  game.savePicture("stages_companion.png");
  game.tap("do_auto_add_btn");
  waitForStage(4);
  EXPECT_TRUE(the<CLevelObj>().getIsHasFriend());
  // The client's own count of coins: 1000 - 400 = 600, although two friends were tapped before the
  // start.
  EXPECT_EQ(the<UserObj>().info.coin, 600u);
}

TEST_F(CompanionTest, WithoutFriendsThePlayerGoesAlone) {
  enterWith(3);
  tapCell("war_map_cell_3");
  tap("fight_together_btn");
  EXPECT_TRUE(game.has("no_friend_tip"));
  // The same button that starts with a friend starts without one, too.
  game.tap("do_auto_add_btn");
  waitForStage(4);
  EXPECT_FALSE(the<CLevelObj>().getIsHasFriend());
}

}  // namespace
