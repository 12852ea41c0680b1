// The arena's screens in the city.
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/task/TaskControl.h"
#include "server/roles/Progress.h"
#include "tests/arena/ArenaTest.h"
#include "tests/player/Belongings.h"
#include "tests/player/Requests.h"

namespace {

using server::Role;

// Enters with a server role already prepared, so state the player would earn over days is written
// straight into that role.
class ArenaPanelsTest : public ArenaTest {};

TEST_F(ArenaPanelsTest, TheAwardIsClaimedAndAFightIsBought) {
  // The change runs after makeVeteran() has set the day to today, so these ten fights count as
  // today's and none is left.
  enterAsVeteran([](Role& role) { role.mutable_daily()->set_arena_fights(10); });
  // The search may name any rival, so all kRivals of them get the widest name; the picture then
  // shows the worst case for the text's width.
  world().run([](server::Turn& turn) {
    for (uint32_t rival = 0; rival < server::kRivals; ++rival)
      turn.roleOf(server::rivalUin(rival)).mutable_player()->set_nick(widestName());
  });
  openArena();
  game.savePicture("arena_main.png");
  EXPECT_EQ(game.textOf("num_txt"), "0/10");
  EXPECT_EQ(game.textOf("my_rank_txt"), "Silver  2");
  tapAndWait("match_btn");
  // With 0/10 left the tap must stop in the client; no search request reaches the server.
  EXPECT_EQ(timesSent(vmsg::CMD_ARENA_FIND_OPPONENT), 0);

  tapAndWait("get_btn");
  EXPECT_EQ(game.textOf("gongxun_txt"), "60");
  EXPECT_FALSE(game.has("get_btn"));
  tapAndWait("CArenaPanel/buy_btn");
  tapAndWait("yes_btn");
  EXPECT_EQ(game.textOf("num_txt"), "1/10");

  // This tap makes the first search and the three below make three more, which gives the four
  // stored as arena_searches.
  tapAndWait("match_btn");
  for (int search = 0; search < 3; ++search) tapAndWait("rematch_btn");
  game.savePicture("arena_match.png");
  EXPECT_EQ(game.textOf("CMatchPanel/match_cost_txt"), "Search: 400 coins");
  EXPECT_EQ(storedRole().daily().arena_searches(), 4u);

  // One second past midnight. There is no tap before the next check, so the open panel must renew
  // its price by itself when the day changes.
  advance(server::secondsUntil(server::midnightOf(server::today() + 1)) + 1);
  EXPECT_EQ(game.textOf("CMatchPanel/match_cost_txt"), "Search for free");
}

TEST_F(ArenaPanelsTest, TheCoolDownRunsOutOrIsSkipped) {
  enterAsVeteran();
  // The end is a moment on the server's clock. It is stored before the arena is opened, so that
  // the panel is built with the cool-down running.
  const auto coolDown = [&](int seconds) {
    changeRole([=](Role& role) { role.set_arena_cool_down_end(server::now() + seconds); });
    openArena();
    EXPECT_FALSE(game.find("match_btn")->isTouchEnabled());
  };
  coolDown(5);
  game.savePicture("arena_cool_down.png");
  tapAndWait("rank_btn");
  tapAndWait("level_4/tab_btn");
  // Six seconds outlast the five of the cool-down while the ranking lies over the main panel,
  // whose button must be enabled all the same.
  game.run(6);
  EXPECT_EQ(game.textOf("table/lv_txt"), "Gold");  // though the player's own level was asked for
  tapAndWait("CArenaRankPanel/close_btn");
  EXPECT_TRUE(game.find("match_btn")->isTouchEnabled());
  // Back to the city, because coolDown() opens the arena from there.
  tapAndWait("CArenaPanel/back_btn");

  // A minute is far longer than the next two taps take, so the button can only be enabled by the
  // skip and not by the clock.
  coolDown(60);
  tapAndWait("clean_btn");
  tapAndWait("yes_btn");
  EXPECT_TRUE(game.find("match_btn")->isTouchEnabled());
  EXPECT_FALSE(game.has("clean_btn"));
}

TEST_F(ArenaPanelsTest, RankingAndRulesAreRead) {
  enterAsVeteran();
  openArena();
  tapAndWait("rank_btn");
  game.savePicture("arena_rank.png");
  EXPECT_EQ(game.textOf("CArenaRankPanel/my_rank_txt"), "Silver  2");
  tapAndWait("level_4/tab_btn");
  EXPECT_EQ(game.textOf("table/lv_txt"), "Gold");
  // The tab changes the table, but the line with the player's own rank must stay at his own level.
  EXPECT_EQ(game.textOf("CArenaRankPanel/my_rank_txt"), "Silver  2");
  tapAndWait("CArenaRankPanel/close_btn");

  tapAndWait("record_btn");
  // makeVeteran() writes no records, so this shows the empty list.
  game.savePicture("arena_records_none.png");
  tapAndWait("CRecordPanel/close_btn");
  tapAndWait("rule_btn");
  game.savePicture("arena_rules.png");
  // The list is longer than its view; the second picture needs its end.
  static_cast<eng::ui::ListView*>(game.find("rule_list"))->jumpToBottom();
  game.savePicture("arena_rules_end.png");
}

TEST_F(ArenaPanelsTest, MedalsBuyWhatTheyCover) {
  enterAsVeteran([](Role& role) {
    role.set_arena_coins(70);
    role.mutable_player()->set_viplv(3);
    // Seven of each fragment are held, so "You have 7" does not depend on which of them offer 5
    // happens to be.
    for (uint32_t id = 1001; id <= 1012; ++id) server::give(role, {vmsg::THING_FRAGMENT, id, 7});
  });
  openArena();
  tapAndWait("exchange_btn");
  tapAndWait("item_5/item_bg");
  EXPECT_EQ(game.textOf("bag_num_txt"), "You have 7");
  game.savePicture("arena_offer.png");
  tapAndWait("CExchangeInfoPanel/exchange_btn");
  game.savePicture("arena_store.png");
  // Of 70 medals 10 remain, so offer 5 has cost 60. The next purchase counts on offer 0 costing
  // more than 10.
  EXPECT_EQ(game.textOf("top_layout/coin_txt"), "10");
  EXPECT_TRUE(game.has("item_5/get_img"));

  tapAndWait("item_0/item_bg");
  tapAndWait("CExchangeInfoPanel/exchange_btn");
  EXPECT_EQ(game.textOf("CommonDialog/desc_txt"), "You need more medals.");
  tapAndWait("yes_btn");
  tapAndWait("CExchangeInfoPanel/close_btn");

  // A refresh puts new offers in all places, so the mark of the sold one must go.
  tapAndWait("refresh_btn");
  tapAndWait("yes_btn");
  EXPECT_FALSE(game.has("item_5/get_img"));
  const int64_t drawn = storedRole().arena_goods_time();
  // Nothing is tapped after the six hours: the open store has three seconds to ask for new goods,
  // and a later time on the role proves that it did.
  advance(6 * 60 * 60);
  game.run(3);
  EXPECT_GT(storedRole().arena_goods_time(), drawn);
}

TEST_F(ArenaPanelsTest, TheGuideLeadsIntoTheFirstFightWhichIsExplainedAndWon) {
  // Not enterAsVeteran(): that one has already visited the arena, and the guide and the
  // explanation are for a newcomer.
  enterGame([&](Role& role) {
    *role.mutable_task() = server::taskRecord(11, vmsg::TASK_COMMITTABLE);
    role.mutable_player()->set_level(11);
    role.mutable_weapons()->mutable_playerweapon()->set_level(8);
    wear(role, kVest, 5);
  });
  // Committing the task opens the new module, and accepting it starts the guide. The four steps
  // must follow in this order to end in the fight.
  the<TaskControl>().sendCommitTaskRqst();
  acceptNewModule();
  for (int step = 0; step < 4; ++step) followGuide();
  waitForScene(CArenaControl::kFightScene);
  EXPECT_FALSE(the<GuideControl>().isGuideDuring());
  game.run(1.8);
  game.savePicture("arena_opening.png");
  // The scene has run for 1.8 seconds, but the fight's clock stands still while the explanation is
  // shown.
  EXPECT_EQ(scene().fightTime(), 0);
  // The mark is stored before the explanation is tapped away.
  EXPECT_EQ(storedRole().player().settingparam().front(), '1');

  // The tap closes the explanation, and the fight can start.
  game.tap(eng::Point{60, 360});
  waitForFight();
  ASSERT_TRUE(fightUntil([&] { return game.has("sure_btn"); }));
  EXPECT_EQ(storedRole().arena_wins(), 1u);
}

}  // namespace
