/*
 * Leads a player through the equipment screens: list, level up, advance, refit and choice of
 * another piece. A test prepares the role on the server, taps its way through the client and notes
 * what the preview promises, then compares it with the card and the stored role afterwards.
 * changeRole() alters the role in the middle of a test, and finish() has to follow before the
 * client is asked about it.
 */
#include "Classes/basic/table/Text.h"
#include "Classes/game/equiplib/EquipLibControl.h"
#include "Classes/game/equiplib/EquipSelPanel.h"
#include "Classes/game/login/UserObj.h"
#include "server/roles/Profile.h"
#include "tests/arsenal/ArsenalTest.h"

namespace {

using server::item;
using server::Role;

class EquipmentTest : public ArsenalTest {
protected:
  // The card shows the piece as it is, or the outcome while materials are chosen.
  std::string card(const std::string& label) { return game.textOf("info_layout/" + label); }
  std::vector<std::string> listed() {
    std::vector<std::string> names;
    for (const auto& row : list("EquipLibListPanel/table").items()) {
      for (const char* const name : {"item_0", "item_1"}) {
        auto& cell = row->get<eng::ui::Widget>(name);
        // A row always has two cells; with an odd number of pieces the parent of the last one is
        // hidden.
        if (cell.parent()->isVisible())
          names.push_back(cell.get<eng::ui::Label>("name_txt").text());
      }
    }
    return names;
  }
};

TEST_F(EquipmentTest, TheListShowsWhatIsWornFirstAndFiltersByPart) {
  using testing::ElementsAre;
  // Announced in advance, because the unknown piece below is complained about.
  expectComplaint("4711");
  enterGame([](Role& role) {
    carry(role, kCoin, 7);
    carry(role, kMail);
    carry(role, kMail);
    // The third cell, the second mail, becomes a piece that no table knows. It must still be
    // listed, without a name and at the end.
    role.mutable_bag()->mutable_celllst(2)->mutable_equipinfo()->set_equipid(4711);
    wear(role, kVest, 10);
    server::give(role, {item(kLeather, 2), server::coins(800)});
  });
  enter(ENTRY_EQUIPMENT);
  game.savePicture("equipment_list.png");
  EXPECT_THAT(listed(), ElementsAre("Work Vest", "Knight's Mail", "Lucky Coin", ""));
  tap("btn_tab_ring");
  EXPECT_THAT(listed(), ElementsAre("Lucky Coin"));
  tap("btn_tab_shoe");
  EXPECT_THAT(listed(), ElementsAre());
  game.savePicture("equipment_list_none.png");

  changeRole(fillBag);
  finish();
  tap("btn_tab_all");
  // So 119 of the cells hold pieces, and the worn one makes it 120.
  EXPECT_EQ(listed().size(), 120u);  // one cell holds the leather, one piece is worn
  game.savePicture("equipment_list_full.png");
}

TEST_F(EquipmentTest, ALevelUpBringsWhatItsPreviewShowed) {
  const struct {
    const char* what;
    uint32_t level;
    server::Thing items;
    uint64_t eaten;
  } cases[] = {
      {"less than a level", 8, item(kThread, 2), 2},
      {"six at most", 1, item(kPolish, 9), 6},
      {"no more than the cap takes", 9, item(kGoldenPolish, 6), 1},
  };
  enterGame([](Role& role) {
    wear(role, kCoin);
    server::give(role, server::coins(100000));
  });
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    changeRole([&](Role& role) {
      // Each case starts with an empty bag and no experience, so that the leftovers of the last
      // one are not chosen.
      role.mutable_bag()->clear_celllst();
      role.mutable_worn(0)->set_level(each.level);
      role.mutable_worn(0)->set_exp(0);
      server::give(role, each.items);
    });
    finish();
    openFirstPiece();
    // What the attack owes to everything but this piece. It has to be read before materials are
    // chosen, while the card still shows the present value.
    const uint32_t others = the<UserObj>().info.ATK - std::stoul(card("attr_val_txt"));
    tap("auto_btn");
    // The promise, noted before the level up replaces it.
    const std::string level = card("lv_txt"), value = card("attr_val_txt");
    const uint64_t coinsLeft = coins() - std::stoull(game.textOf("lv_up_layout/coin_txt"));
    game.savePicture("equipment_chosen.png");

    tap("do_lv_up_btn");
    letEffectsEnd();
    const Role role = storedRole();
    EXPECT_EQ(std::to_string(role.worn(0).level()), level);
    EXPECT_EQ(card("attr_val_txt"), value);
    EXPECT_EQ(the<UserObj>().info.ATK, others + std::stoul(value));
    EXPECT_EQ(role.player().coin(), coinsLeft);
    // Of nine polishes six are eaten and three are left; of six golden ones a single one is enough
    // to reach the cap.
    EXPECT_EQ(heldItems(role, each.items.id), each.items.count - each.eaten);
    game.savePicture("equipment_info.png");
    tap("EquipLibPanel/close_btn");
    EXPECT_TRUE(game.has("EquipLibListPanel"));
  }
}

TEST_F(EquipmentTest, OtherPiecesAreNeverChosenAndOnlyWithoutThemPolishIsOffered) {
  enterGame([](Role& role) {
    wear(role, kCoin);
    carry(role, kCoin);
  });
  openFirstPiece();
  tap("auto_btn");
  // The spare amulet could serve as material, so nothing is said to be lacking, but it is left to
  // the player to choose it.
  EXPECT_FALSE(game.has("ItemLackPanel"));
  EXPECT_EQ(game.textOf("lv_up_layout/total_get_exp"), "0");

  changeRole([](Role& role) { server::give(role, {item(kGoldenPolish), item(kThread, 6)}); });
  finish();
  tap("auto_btn");
  // Six threads at 100 each fill the six places, and the golden polish is not touched.
  EXPECT_EQ(game.textOf("lv_up_layout/total_get_exp"), "600");  // the cheapest first

  changeRole([](Role& role) { role.mutable_bag()->clear_celllst(); });
  finish();
  tap("auto_btn");
  EXPECT_TRUE(game.has("ItemLackPanel"));
}

TEST_F(EquipmentTest, OnlyPiecesOfItsPartAreFedAndOnlyAfterAQuestion) {
  enterGame([](Role& role) {
    wear(role, kCoin);
    // An amulet like the worn piece, so it may be fed; the vest is of another part and may not.
    carry(role, kTooth);
    carry(role, kVest);
    carry(role, kCoin);
    server::give(role, item(kThread));
    role.mutable_player()->set_coin(0);
  });
  openFirstPiece();
  tap("lv_up_layout/cell_0");
  tick({0, 1});  // the thread, and the plainer of the two amulets
  game.savePicture("equipment_materials.png");
  tap("EquipSelMatPanel/close_btn");
  // Without money the level up stops at the first dialog. The choice outlives it: after the coins
  // arrive the same button asks the real question.
  tap("do_lv_up_btn");
  EXPECT_EQ(game.textOf("CommonDialog/desc_txt"), TextStr(1103));
  tap("no_btn");
  changeRole([](Role& role) { server::give(role, server::coins(1000)); });
  finish();
  tap("do_lv_up_btn");
  EXPECT_EQ(game.textOf("CommonDialog/desc_txt"), TextStr(122));
  tap("yes_btn");

  std::vector<uint32_t> left;
  for (const rules::Gear& piece : the<EquipLibControl>().getEquipLibObj().owned())
    left.push_back(piece.cfgID);
  // The worn amulet comes first; its copy is gone.
  EXPECT_THAT(left, testing::ElementsAre(kCoin, kTooth, kVest));
  // 100 from the thread and 100 from the copy.
  EXPECT_EQ(storedRole().worn(0).totalexp(), 200u);
}

TEST_F(EquipmentTest, AnAdvanceUsesUpTheLowestCopyAndBringsWhatItShowed) {
  uint64_t kept = 0;
  enterGame([&](Role& role) {
    carry(role, kCoinThreeStars, 35);
    kept = carry(role, kCoinThreeStars, 9);
    carry(role, kCoinThreeStars, 3);
    // One plate short of the seven that the step takes.
    server::give(role, item(kPlate, 6));
    role.mutable_player()->set_coin(15000);
  });
  openFirstPiece();
  tap("tab_btn_adv");
  game.savePicture("equipment_advance.png");
  tap("do_adv_btn");
  // The client refuses by itself and does not trouble the server.
  EXPECT_EQ(timesSent(vmsg::CMD_EQUIP_STAR_STEP), 0);

  changeRole([](Role& role) { server::give(role, item(kPlate)); });
  finish();
  // Read before the tap, as the page changes with the reply.
  const std::string value = game.textOf("to_attr_txt"), cap = game.textOf("to_max_lv_txt");
  game.tap("do_adv_btn");
  waitForReply(vmsg::CMD_EQUIP_STAR_STEP);
  letEffectsEnd();
  EXPECT_EQ(card("attr_val_txt"), value);
  EXPECT_EQ(card("max_lv_txt"), cap);
  EXPECT_TRUE(game.has("info_layout/cell_bg"));
  const Role role = storedRole();
  ASSERT_EQ(role.bag().celllst_size(), 2);
  // The copy at level 3 was used up, the one at level 9 is still there.
  EXPECT_EQ(role.bag().celllst(1).equipinfo().equipguid(), kept);
  // The step cost 14400 of the 15000.
  EXPECT_EQ(role.player().coin(), 600u);
}

TEST_F(EquipmentTest, AtTheLastStepALevelThatIsTooLowIsToldFirst) {
  constexpr struct {
    uint32_t level;
    // The number of the text that has to appear: 59 is one level too low, 60 is enough and gets
    // the other message.
    int text;
  } kCases[] = {{59, 123}, {60, 218}};
  enterGame([](Role& role) { carry(role, kCoinAtTheTop); });
  openFirstPiece();
  for (const auto& each : kCases) {
    changeRole([&](Role& role) {
      role.mutable_bag()->mutable_celllst(0)->mutable_equipinfo()->set_level(each.level);
    });
    finish();
    // Leaving the page and coming back shows it with the new level.
    tap("tab_btn_lv_up");
    tap("tab_btn_adv");
    game.savePicture("equipment_last_step.png");
    // Drops the log so far, or the message of the first case could pass for that of the second.
    game.forget();
    tap("do_adv_btn");
    EXPECT_THAT(game.log(), testing::Contains(testing::HasSubstr(TextStr(each.text))));
  }
  EXPECT_EQ(card("exp_bar_val_txt"), "0%");
}

TEST_F(EquipmentTest, ARefitBringsTheColourThatItShowed) {
  enterGame([](Role& role) {
    wear(role, kCoin, 10);
    server::give(role, {item(kGreenGem, 4), item(kLeather), server::coins(4000)});
  });
  openFirstPiece();
  EXPECT_FALSE(game.has("tab_btn_mix"));
  // The tab is hidden in the game. The test shows it to reach the page behind it.
  game.find("tab_btn_mix")->setVisible(true);
  tap("tab_btn_mix");
  game.savePicture("equipment_refit.png");
  tap("do_mix_btn");
  // One leather is too few; the second comes next.
  EXPECT_EQ(timesSent(vmsg::CMD_EQUIP_REFIT), 0);

  changeRole([](Role& role) {
    server::give(role, item(kLeather));
    role.mutable_player()->set_coin(0);
  });
  finish();
  the<UserObj>().updateCoin(4000);  // as if the news had not come yet
  game.tap("do_mix_btn");
  // The client believes in 4000 coins and sends the request, the server knows of none and refuses.
  // The colour must stay as it was.
  waitForRefusal(vmsg::CMD_EQUIP_REFIT);
  tap("yes_btn");
  EXPECT_EQ(game.textOf("from_mix_lv_txt"), "1/5");

  changeRole([](Role& role) { role.mutable_player()->set_coin(4000); });
  finish();
  const std::string gain = game.textOf("to_attr_val_txt");
  tap("do_mix_btn");
  EXPECT_EQ(game.textOf("from_mix_lv_txt"), "2/5");
  EXPECT_EQ(game.textOf("from_attr_val_txt"), gain);
  const Role role = storedRole();
  EXPECT_EQ(role.worn(0).quality(), 2u);
  // Four gems and two leathers are used up with nothing left over.
  EXPECT_EQ(role.bag().celllst_size(), 0);
  EXPECT_EQ(role.player().coin(), 0u);
  // The client's attack has to agree with what the server works out from the stored role.
  EXPECT_EQ(the<UserObj>().info.ATK, server::detailInfo(role).atk());

  changeRole([](Role& role) {
    // One step below the best, with just what that step takes.
    role.mutable_worn(0)->set_quality(4);
    server::give(role, {item(kOrangeGem, 10), item(kShard, 5), server::coins(10000)});
  });
  finish();
  tap("tab_btn_lv_up");
  tap("tab_btn_mix");
  game.forget();
  tap("do_mix_btn");
  EXPECT_EQ(storedRole().worn(0).quality(), 5u);
  EXPECT_THAT(game.log(), testing::Contains(testing::HasSubstr(TextStr(124))));
  game.savePicture("equipment_best_colour.png");
}

TEST_F(EquipmentTest, AnotherPieceIsChosenForItsScreen) {
  enterGame([](Role& role) {
    wear(role, kCoin);
    carry(role, kVest, 3);
    carry(role, kMail, 7);
  });
  openFirstPiece();
  the<EquipLibControl>().getEquipSelPanel().open();
  game.step();
  game.savePicture("equipment_choice.png");
  const auto& rows = list("EquipSelPanel/table").items();
  ASSERT_EQ(rows.size(), 3u);
  // The first row is the piece on the screen, and it is marked.
  EXPECT_TRUE(rows[0]->get<eng::ui::Image>("sel_bg").isVisible());
  game.tap(*rows[1]);
  finish();
  // A choice closes the panel and turns the screen behind it to the new piece.
  EXPECT_FALSE(game.has("EquipSelPanel"));
  EXPECT_EQ(card("name_txt"), "Knight's Mail");
}

}  // namespace
