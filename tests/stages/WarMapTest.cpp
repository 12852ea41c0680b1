// The war map's stages: the way in, the result, boxes, sweeps, and what can go wrong between.
#include "tests/stages/WarMapTest.h"

#include "Classes/basic/table/Text.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/CLevelEnterPanel.h"
#include "Classes/game/warmap/WarPage.h"
#include "Classes/game/warmap/result/BeStrongerPanel.h"

namespace {

using namespace vmsg;
using server::Role;
using testing::HasSubstr;

// Follows a new player's first fight from the task trace through map, entry panel and result, then
// looks at what it left on the map. The task must be in progress at login, as the way in starts at
// its trace.
TEST_F(WarMapTest, TheFirstStageIsWonAndOpensItsBoxes) {
  enterGame([](Role& role) {
    role.mutable_task()->set_taskid(2);
    role.mutable_task()->set_taskstat(TASK_IN_PROGRESS);
  });
  game.tap("task_trace_layout");
  ASSERT_TRUE(appears("war_map_cell_0"));
  pause();
  game.savePicture("stages_map_new.png");
  EXPECT_FALSE(game.has("elite_tab_btn"));
  EXPECT_EQ(map().getGuideNodeByName("war_map_cell"), game.find("war_map_cell_0"));
  tapCell("war_map_cell_1");
  EXPECT_FALSE(game.has("enter_btn"));

  tapCell("war_map_cell_0");
  game.savePicture("stages_entry_new.png");
  EXPECT_EQ(game.textOf("war_name_txt"), "Dusty Road");
  EXPECT_FALSE(game.has("CLevelEnterPanel/sweep_btn"));
  EXPECT_FALSE(game.has("fight_together_btn"));
  tap("box_0");
  game.savePicture("stages_box_tip.png");
  EXPECT_EQ(game.textOf("cond_desc_txt"), "Finish with 50% health left");
  tap("cond_desc_txt");
  game.tap("enter_btn");
  waitForStage(1);

  // Stars and hidden conditions are reported apart: two stars of three, but all three conditions
  // met. That is why a star stays dark further down while box_2 is open.
  endStage(2, {1, 1, 1});
  ASSERT_TRUE(appears("CHideAwardLayout"));
  game.run(2.5);
  game.savePicture("stages_hidden_awards.png");
  // The hidden awards come first, and the result has to hold back until they are through.
  EXPECT_FALSE(game.has("CResultPanel"));
  ASSERT_TRUE(appears("sure_btn"));
  EXPECT_EQ(std::ranges::count(effects(), "sound/perfect_result.ogg"), 2);
  // endStage() reports 83 seconds, which is one minute and 23 seconds.
  EXPECT_EQ(game.textOf("CResultPanel/time_txt"), "00:01:23");
  EXPECT_EQ(game.textOf("CResultPanel/coin_txt"), "150");
  game.run(4);
  game.savePicture("stages_result.png");
  game.tap("sure_btn");
  backInCity();

  // The task is done, and has not opened the next stage yet.
  EXPECT_EQ(storedRole().task().taskstat(), TASK_COMMITTABLE);
  openMap();
  tapCell("war_map_cell_1");
  EXPECT_EQ(dialog(), TextStr(1401));
  tap("no_btn");
  tapCell("war_map_cell_0");
  // Star indices start at 0, so a score of 2 lights stars 0 and 1 and leaves star 2 dark.
  EXPECT_EQ(pictureOf("score_star_1"), "war_map/star_light.png");
  EXPECT_EQ(pictureOf("score_star_2"), "war_map/star_dark.png");
  EXPECT_EQ(pictureOf("box_2"), "war_map/award_box_opened.png");
  // A stage has 10 fights a day here, and one is used.
  EXPECT_EQ(game.textOf("fights_left_val_txt"), "9");
}

TEST_F(WarMapTest, ABossThatTheTaskLeadsToIsMarkedOnTheIslands) {
  enterGame([](Role& role) {
    winStages(role, 4);
    role.mutable_task()->set_taskid(6);
    role.mutable_task()->set_taskstat(TASK_IN_PROGRESS);
  });
  game.tap("task_trace_layout");
  ASSERT_TRUE(appears("war_map_cell_4"));
  pause();
  game.savePicture("stages_map_boss.png");
  const eng::ui::Widget& islands = *game.find("map_img");
  // The mark is a sibling of the islands, not their child. Its z must be the greater one, or the
  // islands would be drawn over it.
  const eng::Node* const mark = islands.parent()->childByTag(WarPage::kMarkerTag);
  ASSERT_TRUE(mark);
  EXPECT_GT(mark->z(), islands.z());
}

TEST_F(WarMapTest, WhoCannotGrowYetIsToldSo) {
  enterGame();
  the<WarMapControl>().getBeStrongerPanel().open();
  pause();
  game.savePicture("stages_be_stronger_new.png");
  // A role without progress gets a single row of advice; after the defeat with 20 stages won there
  // are five.
  EXPECT_EQ(game.find("entrys_list")->childCount(), 1u);
}

TEST_F(WarMapTest, ADefeatBringsAdviceAndThenTheChapterWhereItHappened) {
  enterWith(20);
  // With 20 stages won the map opens on chapter 2, so one step back is needed before cell 4 means
  // stage 5.
  tap("prev_btn");
  tapCell("war_map_cell_4");
  game.tap("enter_btn");
  waitForStage(5);
  endStage(0);
  ASSERT_TRUE(appears("CFailPanel"));
  pause();
  game.savePicture("stages_failure.png");
  EXPECT_EQ(game.find("entrys_list")->childCount(), 5u);
  game.hit("Escape");
  backInCity();

  ASSERT_TRUE(appears("BeStrongerPanel"));
  pause();
  game.savePicture("stages_be_stronger.png");
  tap("BeStrongerPanel/close_btn");
  ASSERT_TRUE(appears("WarMapPanel"));
  pause();
  // The map comes back at chapter 1, where the fight was lost, although the newest stage is in
  // chapter 2.
  EXPECT_EQ(pictureOf("chapter_title_img"), "war_map/text_chapter_1.png");
  tap("WarMapPanel/close_btn");

  openEntry(ENTRY_WAYS_TO_GROW);
  pause();
  game.savePicture("stages_level_up.png");
  // Coming from another entry, the map opens at chapter 2 again, so the place of the defeat does
  // not stick.
  tap("LevelUpEntryPanel/entry_25");
  EXPECT_EQ(pictureOf("chapter_title_img"), "war_map/text_chapter_2.png");
}

TEST_F(WarMapTest, TheStarBoxIsThereAtOnceAndGoesOnAfterAClaim) {
  enterWith(8);
  game.savePicture("stages_map.png");
  // Eight stages with 3, 2 and 1 stars in turn give 3+2+1+3+2+1+3+2 = 17.
  EXPECT_EQ(game.textOf("star_cnt_txt"), "x17");
  tap("star_award_btn");
  // enterWith() hands out 6 cards, so the box brought 5.
  EXPECT_EQ(heldItems(storedRole(), vmsg::ITEM_ID_SWEEP_CARD), 11u);
  tap("star_award_btn");
  EXPECT_EQ(dialog(), "The next chest opens at 30 stars.");
}

TEST_F(WarMapTest, AClaimLeadsBackToTheLastChapter) {
  enterWith(20);
  game.savePicture("stages_map_second.png");
  EXPECT_FALSE(game.has("next_btn"));
  // Dragging to the right turns back to chapter 1, where five rounds of 3+2+1 make 30 stars.
  game.drag({400, 300}, {1150, 300});
  pause();
  EXPECT_EQ(game.textOf("star_cnt_txt"), "x30");
  tap("star_award_btn");
  EXPECT_EQ(storedRole().star_boxes_size(), 1);
  EXPECT_FALSE(game.has("next_btn"));
}

TEST_F(WarMapTest, SweepsAreListedOneByOneAndUseUpTheFights) {
  enterWith(20);
  tapCell("war_map_cell_2");
  game.savePicture("stages_entry.png");
  // game.tap() with waitForReply() stops as soon as the reply is in. The pause inside tap() could
  // let further rows come before the first check.
  game.tap("batch_sweep_btn");
  waitForReply(CMD_WAR_MAP_SWEEP);
  EXPECT_EQ(rowsOf("sweep_info_list"), 1u);
  EXPECT_FALSE(game.has("CSweepInfoPanel/close_btn"));
  game.run(4);
  game.savePicture("stages_sweep.png");
  EXPECT_EQ(rowsOf("sweep_info_list"), 5u);
  EXPECT_FALSE(game.has("bag_full_tip_txt"));

  changeRole([](Role& role) { setItems(role, vmsg::ITEM_ID_SWEEP_CARD, 20); });
  tap("CSweepInfoPanel/close_btn");
  EXPECT_EQ(game.textOf("fights_left_val_txt"), "5");
  EXPECT_EQ(game.textOf("sweep_card_cnt_txt"), "x20");
  tap("CLevelEnterPanel/sweep_btn");
  tap("CSweepInfoPanel/close_btn");

  // Too few fights are left.
  tap("batch_sweep_btn");
  EXPECT_EQ(game.textOf("prompt_txt"), "VIP 1: 2 extra fights a day in each stage");
  tap("PromptPayPanel/close_btn");
  // 10 fights less 5 in the batch and 1 single sweep leave 4; VIP level 1 adds 2, which makes the
  // 6 seen once the map is opened anew.
  changeRole([](Role& role) { role.mutable_player()->set_viplv(1); });
  tap("CLevelEnterPanel/close_btn");
  tap("WarMapPanel/close_btn");
  openMap();
  tapCell("war_map_cell_2");
  EXPECT_EQ(game.textOf("fights_left_val_txt"), "6");
}

TEST_F(WarMapTest, OneMoreFightIsSoldForTheDay) {
  enterWith(3, [](Role& role) { role.mutable_gold()->set_gold(25); });
  changeRole([](Role& role) { role.mutable_stages(0)->set_fightcnt(10); });
  tap("WarMapPanel/close_btn");
  openMap();
  tapCell("war_map_cell_0");
  CLevelEnterPanel& panel = the<CLevelControl>().getEnterPanel();
  panel.doBuyCnt();
  EXPECT_EQ(dialog(), "Buy one more fight here for 10 gold?");
  tap("yes_btn");
  EXPECT_EQ(game.textOf("fights_left_val_txt"), "1");
  EXPECT_EQ(the<UserObj>().info.gold, 15u);

  panel.doBuyCnt();
  // The second fight costs 20: the player has 15 after the first and lacks 5.
  EXPECT_EQ(game.textOf("prompt_txt"), "You need 5 more gold.");
  tap("PromptPayPanel/close_btn");
  // With 99 the client's own check passes and the request goes out. The server still counts 15 and
  // refuses; the second yes closes its message, and the one fight bought before stays.
  the<UserObj>().info.gold = 99;  // the server knows better
  panel.doBuyCnt();
  tap("yes_btn");
  tap("yes_btn");
  EXPECT_EQ(game.textOf("fights_left_val_txt"), "1");
  tap("enter_btn");
  waitForStage(1);
}

TEST_F(WarMapTest, WhatDoesNotFitAfterASweepIsMailed) {
  enterWith(3, [](Role& role) { leaveCells(role, 1); });
  tapCell("war_map_cell_0");
  const int mails = storedRole().mails_size();
  tap("CLevelEnterPanel/sweep_btn");
  EXPECT_TRUE(game.has("bag_full_tip_txt"));
  EXPECT_EQ(storedRole().mails_size(), mails + 1);
}

TEST_F(WarMapTest, WhatLacksIsToldBeforeAnythingIsSent) {
  // Two lacks are set up at once. The missing manual is told first, and only when that is bought
  // does the full bag come up, with text 1502.
  enterWith(3, [](Role& role) {
    fillBag(role);
    role.mutable_player()->set_remainmanual(0);
    role.mutable_gold()->set_gold(500);
  });
  tapCell("war_map_cell_0");
  tap("fight_together_btn");
  EXPECT_EQ(dialog(), TextStr(2008));
  tap("no_btn");
  tap("enter_btn");
  EXPECT_EQ(dialog(), TextStr(2008));
  tap("yes_btn");
  EXPECT_TRUE(the<WarMapControl>().isEnterWarManualNotEnough());
  tap("yes_btn");
  EXPECT_GT(the<UserObj>().info.manual, 5);
  tap("enter_btn");
  EXPECT_EQ(dialog(), TextStr(1502));
  EXPECT_EQ(timesSent(CMD_PLAYER_QUERY_FIGHT_DETAIL), 0);
}

TEST_F(WarMapTest, ARefusalLeavesThePlayerInTheCityWithItsReason) {
  enterWith(3);
  tapCell("war_map_cell_0");
  // The count changes on the server while the entry panel is open, so the client still lets both
  // buttons through and the refusal has to come from the server.
  changeRole([](Role& role) { role.mutable_stages(0)->set_fightcnt(12); });
  for (const char* button : {"enter_btn", "CLevelEnterPanel/sweep_btn"}) {
    tap(button);
    EXPECT_THAT(dialog(), HasSubstr("tomorrow"));
    tap("yes_btn");
  }
  EXPECT_FALSE(game.has("CSweepInfoPanel"));
  EXPECT_EQ(BaseScene::running()->getSceneID(), the<UserObj>().info.sceneID);

  // More are used than allowed.
  tap("WarMapPanel/close_btn");
  openMap();
  tapCell("war_map_cell_0");
  // 12 used of 10 must show as 0, not as a negative or wrapped number.
  EXPECT_EQ(game.textOf("fights_left_val_txt"), "0");
}

TEST_F(WarMapTest, AnEndThatWasLostWithTheLinkIsSentAgain) {
  enterWith(0);
  tapCell("war_map_cell_0");
  game.tap("enter_btn");
  waitForStage(1);
  const uint64_t coins = the<UserObj>().info.coin;
  // The link is cut before the end is reported, so only a sending after reconnect() can count.
  cutLink();
  endStage(3);
  reconnect();
  ASSERT_TRUE(appears("sure_btn"));
  // Leaves time for a late complaint to show. The coins must then be up by 150 once, however often
  // the end was sent.
  game.run(25);
  EXPECT_FALSE(game.has("CommonDialog"));
  EXPECT_EQ(storedRole().player().coin(), coins + 150);
}

TEST_F(WarMapTest, AnEndThatIsRefusedLeadsBackToTheCity) {
  enterWith(0);
  tapCell("war_map_cell_0");
  game.tap("enter_btn");
  waitForStage(1);
  changeRole([](Role& role) { role.clear_fight(); });  // as when only the answer was lost
  endStage(3);
  waitForRefusal(CMD_WAR_MAP_END);
  backInCity();
}

TEST_F(WarMapTest, RepliesThatAreShortOrNameUnknownStagesDoNoHarm) {
  enterWith(20);
  QBaseProxy::Envelope reply;
  // The reply names stage 20 as the newest but carries a single entry, with a score beyond three
  // stars. Stages without an entry must read as unplayed, with all 10 fights left.
  CSWarMapQueryRsp& stages = *reply.mutable_warmaprespond()->mutable_warmapquery_rsp();
  stages.set_fromid(17);
  stages.set_newestwarmapid(20);
  stages.add_infos()->set_score(9);
  the<CFightControl>().getFightProxy().DoRsp(reply);
  EXPECT_EQ(game.textOf("star_cnt_txt"), "x0");
  EXPECT_FALSE(game.has("star_award_btn"));
  tapCell("war_map_cell_0");
  EXPECT_EQ(game.textOf("fights_left_val_txt"), "10");

  expectComplaint("stage 999");
  // The envelope is used again; without Clear() the stage list would still be in it.
  reply.Clear();
  reply.mutable_warmaprespond()->mutable_warmapstart_rsp()->set_warmapid(999);
  the<CFightControl>().getFightProxy().DoRsp(reply);
  EXPECT_FALSE(SceneManager::sharedSceneManager().isLoading());
}

TEST_F(WarMapTest, EveryKindOfGoalHasItsText) {
  enterGame();
  // 120 seconds must read as 2 minutes, and type 6 gets the same text as type 1. MatchesRegex
  // compares the whole text, hence the closing .* in some rows.
  const struct {
    uint32_t type, value1, value2;
    const char* text;
  } cases[] = {{1, 0, 0, "Clear every section"},
               {2, 101, 0, "Defeat the [A-Z].*"},
               {3, 7, 0, "Reach 7"},
               {4, 101, 3, "Defeat 3 x [A-Z].*"},
               {5, 120, 0, "Win within 2 ?m.*"},
               {6, 0, 0, "Clear every section"}};
  for (const auto& [type, value1, value2, text] : cases)
    EXPECT_THAT(WarMapControl::getWinCondText(type, value1, value2), testing::MatchesRegex(text));
}

}  // namespace
