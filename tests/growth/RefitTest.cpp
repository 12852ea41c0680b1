/*
 * Plays the refit screen from a part without items up to its highest level. openWith() prepares
 * the role on the server before the city is entered; the tests then work through the widgets and
 * compare the texts shown with RefitControl and the player's figures. A later changeRole() alters
 * the server first, which lets a test tap while the game still holds the older numbers.
 */
#include "Classes/game/refit/RefitControl.h"
#include "engine/ui/ListView.h"
#include "tests/growth/GrowthTest.h"

namespace {

using server::Role;

class RefitTest : public GrowthTest {
protected:
  // With so many of each basic item.
  void openWith(uint32_t weaponLevel, uint32_t items) {
    enterRich([=](Role& role) {
      role.add_refits()->set_level(weaponLevel);
      role.mutable_player()->set_newestwarmapid(8);
      for (uint32_t id = 101; id <= 106; ++id)
        server::give(role, server::Thing{vmsg::THING_PART, id, items});
    });
    open(ENTRY_REFIT);
  }

  eng::ui::ListView& list(const char* name) {
    // A frame passes first, so that a list changed by the last tap is up to date when it is read.
    // The name must be that of a list on the stage, as the cast checks nothing.
    game.step();
    return *static_cast<eng::ui::ListView*>(game.find(name));
  }
};

TEST_F(RefitTest, SixItemsAndCoinsRaiseAPart) {
  openWith(0, 1);
  const UserInfo before = user();
  EXPECT_TRUE(isMarked(ENTRY_REFIT));
  game.savePicture("refit_start.png");
  for (int i = 0; i < 6; ++i) {
    // Asked before each of the six items goes in: five are not enough.
    EXPECT_FALSE(isUsable("refit_btn"));
    game.tap("cell_" + std::to_string(i));
    tapAndSettle("compose_or_mosaic_btn");
  }
  EXPECT_EQ(user().ATK, before.ATK + 6);

  changeRole([](Role& role) { role.mutable_player()->set_coin(0); });
  game.tap("refit_btn");  // before the game has heard of it
  waitForRefusal(vmsg::CMD_PART_LEVEL_UP);
  changeRole([](Role& role) { role.mutable_player()->set_coin(1000); });
  tapAndSettle("yes_btn");

  game.run(5);
  game.tap("refit_btn");
  ASSERT_TRUE(game.waitFor([] { return the<RefitControl>().getPart(0).lv() == 1; }, 5));
  game.step(8);
  game.savePicture("refit_flash.png");
  ASSERT_TRUE(game.waitFor([&] { return game.has("RefitDonePanel"); }, 5));
  EXPECT_EQ(game.textOf("RefitDonePanel/atk_val_txt"), "6");
  EXPECT_EQ(game.textOf("atk_cur_val_txt"), "16");
  EXPECT_EQ(game.textOf("hit_cur_val_txt"), "5");
  // Counted from before the first item. The items brought 6 and the total is now 16, so the new
  // level itself added 10.
  EXPECT_EQ(user().ATK, before.ATK + 16);
  EXPECT_FALSE(isMarked(ENTRY_REFIT));
  game.run(3);
  game.savePicture("refit_done.png");
}

TEST_F(RefitTest, ARecipeIsWalkedDownComposedAndLeadsToAStage) {
  openWith(6, 4);
  game.savePicture("refit_midway.png");
  game.tap("cell_0");
  EXPECT_FALSE(isUsable("compose_btn") || isUsable("compose_or_mosaic_btn"));
  game.tap("node_0");
  game.savePicture("refit_recipe.png");
  game.tap("compose_btn");
  settle();
  EXPECT_EQ(the<RefitControl>().getItemCnt(201), 1u);
  // Four were given and one is left, so composing a single 201 took three of them.
  EXPECT_EQ(the<RefitControl>().getItemCnt(101), 1u);

  game.tap("node_0");
  game.tap("node_1");
  EXPECT_EQ(list("tree_list").items().size(), 3u);
  game.savePicture("refit_drops.png");
  game.tap("drop_info_layout/back_btn");
  // Tapping the first entry walks back up to it and drops the two below, from 3 entries to 1.
  game.tap(*list("tree_list").item(0));
  EXPECT_EQ(list("tree_list").items().size(), 1u);

  // The way down has to be walked again, because the tap on the first entry cut it off.
  game.tap("node_0");
  game.tap("node_1");
  game.tap(*list("drop_list").item(0));
  settle();
  EXPECT_TRUE(game.has("CLevelEnterPanel"));
}

TEST_F(RefitTest, ThePartAtItsTopAndOneUnheardOfOfferNothing) {
  openWith(10, 1);
  EXPECT_FALSE(isUsable("cell_0") || isUsable("refit_btn"));
  game.savePicture("refit_top.png");

  // An empty answer leaves the game without any part. The screen must then show level 0 and offer
  // nothing.
  the<RefitControl>().onInfo({});
  game.tap("tab_shoes_btn");
  EXPECT_EQ(game.textOf("refit_level_txt"), "Lv.0");
  EXPECT_FALSE(isUsable("cell_0") || isMarked(ENTRY_REFIT));
}

}  // namespace
