// The lists of a zone with more players than any of them shows.

#include "Classes/game/city/EntryScene.h"
#include "server/Limits.h"
#include "tests/social/SocialTest.h"

namespace {

using server::Role;

// Each test fills the zone with made-up players, opens a list by taps and hands it to expectRows,
// which counts the rows and takes a picture of both ends. The crowd must be in place before the
// list is entered.
class CrowdTest : public SocialTest {
protected:
  // They are not online. Each leads the player in everything, and the first have the widest names.
  std::vector<uint32_t> addCrowd(uint32_t count, const RoleChange& change = {}) {
    std::vector<uint32_t> uins;
    for (uint32_t i = 0; i < count; ++i) {
      server::Player& player = otherPlayer(nameOf(i), [&](Role& role) {
        makeRich(role);
        // Whole division makes five neighbours share a level: 0 to 4 have 60, and number 159 has
        // 29.
        role.mutable_player()->set_level(60 - i / 5);
        role.mutable_player()->set_showid(1 + i % 4);
        role.mutable_player()->set_newestwarmapid(30 - i / 8);
        role.mutable_gold()->set_gold(99'999'999 / (1 + i * i));
        role.set_best_endless_score(99'999'999 / (1 + i));
        role.set_arena_score(9999 - i);
        // This comes last, so a test can overrule the values above. The empty default is skipped.
        if (change) change(role);
      });
      uins.push_back(player.uin);
      player.leave();
    }
    return uins;
  }

  static std::string nameOf(uint32_t index) {
    return index < 2 ? widestName(static_cast<int>(index)) : "Player" + std::to_string(index);
  }

  void expectRows(const char* name, size_t count, const std::string& picture) {
    EXPECT_EQ(list(name).items().size(), count) << picture;
    game.savePicture(picture + "_top.png");
    list(name).jumpToBottom();
    game.step();
    game.savePicture(picture + "_end.png");
  }
};

TEST_F(CrowdTest, RankingsShowTheirFirstRows) {
  // His score stays below the crowd's: the last of 120 has 99'999'999 / 120, which is 833'333.
  enterOpenCity([](Role& role) { role.set_best_endless_score(1234); });
  addCrowd(120);
  enter(ENTRY_RANKINGS);
  tap("score_tab_btn");
  expectRows("table", server::kMostRankingRows, "rank_crowd");
  tap("close_btn");

  enter(ENTRY_ARENA);
  game.run(0.5);
  tap("rank_btn");
  tap("level_8/tab_btn");
  expectRows("rank_list_bg/table", 50, "arena_rank_crowd");
  tap("CArenaRankPanel/close_btn");
  tap("CArenaPanel/back_btn");

  openEntry(ENTRY_OUTSKIRTS);
  waitForScene(EntryScene::kSceneID);
  tap("infinit_entry_btn");
  expectRows("table", 50, "endless_rank_crowd");
}

TEST_F(CrowdTest, TheHighestVipHasAllHisFriendsInTheList) {
  enterOpenCity([](Role& role) { role.mutable_player()->set_viplv(10); });
  const auto friends = addCrowd(160, [](Role& role) { role.add_friends(me()); });
  // A friendship stands in both roles. The crowd has named him already, and here he names them.
  // Assign replaces the friends he had, so the count is exactly 160.
  changeRole([&](Role& role) { role.mutable_friends()->Assign(friends.begin(), friends.end()); });
  enter(ENTRY_FRIENDS);
  EXPECT_EQ(game.textOf("num_tip_txt"), "160/160");
  expectRows("table", 160, "friends_crowd");

  list("table").jumpToTop();
  tap(list("table").item(0)->get<eng::ui::Widget>("head_img"));
  game.savePicture("player_other.png");
}

TEST_F(CrowdTest, FiftyGuildsAreListed) {
  enterOpenCity();
  // The founder and his guild bear the same name. These founders do not leave, unlike the players
  // of addCrowd.
  for (uint32_t i = 0; i < 55; ++i) asks::foundGuild(otherPlayer(nameOf(i), makeRich), nameOf(i));
  enter(ENTRY_GUILD);
  expectRows("guild_list", server::kMostGuildsListed, "guild_crowd");
}

}  // namespace
