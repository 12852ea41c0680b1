// Genes, elements and fragments.
#include "engine/ui/ListView.h"
#include "server/Clock.h"
#include "tests/growth/GrowthTest.h"

namespace {

using server::Role;
using testing::HasSubstr;

class GenesTest : public GrowthTest {
protected:
  static constexpr uint32_t kCap = 120;  // at level 20

  // Sets the three genes on the server outright, so that a test can begin in the middle, at the
  // cap or a few points below it.
  void openWith(uint32_t atk, uint32_t hp, uint32_t def, uint32_t vipLevel = 0) {
    enterRich([=](Role& role) {
      role.mutable_genes()->set_atk(atk);
      role.mutable_genes()->set_hp(hp);
      role.mutable_genes()->set_def(def);
      role.mutable_player()->set_viplv(vipLevel);
    });
    open(ENTRY_GENES);
  }

  // Pays until the offer has a loss in it.
  void drawALoss() {
    // Chance decides what is offered. Only an offer with a loss has save_btn; one of gains alone
    // is accepted with sure_btn, so the genes may have risen by the time a loss comes. After 20
    // offers without one the test fails, but FAIL() leaves just this method and the caller runs
    // on.
    for (int tries = 0; tries < 20; ++tries) {
      tapAndSettle("gen_btn");
      if (game.has("save_btn")) return;
      tapAndSettle("sure_btn");
    }
    FAIL() << "only gains";
  }

  // The labels carry a sign, which std::stoi reads: "+2" gives 2, and a loss comes out negative.
  int shownChange(const char* label) { return std::stoi(game.textOf(label)); }
};

TEST_F(GenesTest, AnOfferCountsOnlyWhenItIsKept) {
  openWith(30, 60, 90);
  game.savePicture("genes_midway.png");
  drawALoss();
  game.savePicture("genes_offer.png");
  // Read while the offer is open, so that nothing but the refusal lies between the two figures.
  // Gains accepted in drawALoss() are already in it.
  const UserInfo before = user();
  tapAndSettle("cancel_btn");
  EXPECT_EQ(user().fightPower, before.fightPower);

  drawALoss();
  const UserInfo offered = user();
  const int attack = shownChange("atk_txt");
  const int health = shownChange("hp_txt");
  tapAndSettle("save_btn");
  EXPECT_EQ(user().ATK, offered.ATK + attack);
  // A point of the health gene is worth 10 HP, while attack counts one for one: an offer of -3
  // health takes 30 HP.
  EXPECT_EQ(user().HP, offered.HP + 10 * health);
  // The bar shows the gene's own total against kCap. With 30 points and an offer of -4 it reads
  // "26/120".
  EXPECT_EQ(game.textOf("atk_bar_bg/bar_txt"),
            std::to_string(offered.totalAtkEnforceAdd + attack) + "/120");
}

TEST_F(GenesTest, TheBestTypeFillsThemUpForGold) {
  // The genes start 0, 2 and 5 points below the cap, and the player is a VIP, as the type tapped
  // next is not open to everyone.
  openWith(kCap, kCap - 2, kCap - 5, 5);
  game.tap("type_btn_3");
  game.tap("gen_btn");
  tapAndSettle("yes_btn");
  // The three labels joined: "0" for the full gene, without a sign, then "+2" and "+5". One offer
  // closes each gap exactly.
  EXPECT_EQ(game.textOf("atk_txt") + game.textOf("hp_txt") + game.textOf("def_txt"), "0+2+5");
  game.savePicture("genes_offer_top.png");
  tapAndSettle("sure_btn");
  EXPECT_EQ(user().gold, kGold - 20);
  EXPECT_TRUE(game.has("full_img"));
  EXPECT_FALSE(game.has("gen_btn"));
  game.run(3);
  game.savePicture("genes_top.png");
}

TEST_F(GenesTest, ATypeForVipsIsNotChosenAndARefusalLeavesNoOffer) {
  openWith(0, 0, 0);
  game.savePicture("genes_start.png");
  const std::string cost = game.textOf("cost_txt");
  game.tap("type_btn_2");
  EXPECT_TRUE(game.has("CVipLimitPanel"));
  game.savePicture("prompt_vip_limit.png");
  game.tap(eng::Point{5, 5});
  // The price is still that of the type chosen before, so the tap on the barred one has changed
  // nothing.
  EXPECT_EQ(game.textOf("CGenStrengthenPanel/cost_txt"), cost);

  changeRole([](Role& role) { role.mutable_player()->set_coin(0); });
  settle();
  the<UserObj>().updateCoin(kCoins);  // as if the game had not heard of it yet
  game.tap("gen_btn");
  // The game believes it has the coins and sends the request, so it is the server that refuses.
  // The lock set for the answer must go with the refusal, and no panel may open without an offer.
  waitForRefusal(vmsg::CMD_PLAYER_GENE_STRENGTHEN);
  EXPECT_FALSE(game.has("CGenStrengthenEffectPanel"));
  EXPECT_FALSE(BasePanel::getIsInLoading());
}

// A price may be another one tomorrow. What else he is asked still holds.
TEST_F(GenesTest, MidnightTakesBackTheQuestionAboutAPriceAndNoOther) {
  openWith(0, 0, 0, 5);
  game.tap("type_btn_3");
  game.tap("gen_btn");
  EXPECT_TRUE(game.has("yes_btn"));
  // A whole day passes exactly one midnight, whatever the hour at which the test began.
  advance(server::kSecondsOfDay);
  EXPECT_FALSE(game.has("yes_btn"));

  // Without coins the ordinary type leads to a question too, but not one about today's price. It
  // has to survive the same day's wait.
  changeRole([](Role& role) { role.mutable_player()->set_coin(0); });
  game.tap("type_btn_0");
  game.tap("gen_btn");
  EXPECT_TRUE(game.has("yes_btn"));
  advance(server::kSecondsOfDay);
  EXPECT_TRUE(game.has("yes_btn"));
}

class ElementsTest : public GrowthTest {
protected:
  static constexpr uint32_t kTooth = 341;

  void openWith(std::vector<uint32_t> attacks, uint32_t teeth) {
    enterRich([&](Role& role) {
      // Values go in by position from the first element on. The list may be short or empty, and
      // what follows is then left unset.
      role.mutable_elements()->mutable_atkmagics()->Add(attacks.begin(), attacks.end());
      server::give(role, server::item(kTooth, teeth));
    });
    open(ENTRY_ELEMENTS);
  }
};

TEST_F(ElementsTest, TheChosenOneRisesAndReachesTheHero) {
  openWith({}, 1);
  game.savePicture("elements_start.png");
  EXPECT_FALSE(isUsable("left_flip_btn"));
  game.tap("cell_1");
  // The tap on cell_1 opens nothing yet. After one flip to the right the same cell opens the panel
  // with the price.
  EXPECT_FALSE(game.has("AttrStrengthenPanel"));

  game.tap("right_flip_btn");
  game.savePicture("elements_next.png");
  game.tap("cell_1");
  game.savePicture("elements_price.png");
  tapAndSettle("AttrStrengthenPanel/strengthen_btn");
  EXPECT_EQ(game.textOf("fire_atk_add_val_txt"), "100");
  EXPECT_EQ(user().atkAttrs.at(1).attrval(), 100u);

  game.tap("strengthen_btn");
  game.tap("AttrStrengthenPanel/strengthen_btn");
  EXPECT_THAT(game.textOf("CommonDialog/desc_txt"),
              HasSubstr("Spark Tooth. Look for it in the Rail"));
  game.run(3);
  game.savePicture("elements_missing.png");
  EXPECT_TRUE(game.has("no_btn"));
  // The single tooth went into the first step. The second try therefore ends in the game itself,
  // with a hint where to find more, and no request is sent.
  EXPECT_EQ(timesSent(vmsg::CMD_PLAYER_ATTR_STRENGTHEN), 1);
}

TEST_F(ElementsTest, ThePlayersLevelAndTheTablesEndAreLimits) {
  openWith({0, 30, 13, 4}, 0);
  EXPECT_TRUE(game.has("strengthen_btn") && !isUsable("strengthen_btn"));
  game.savePicture("elements_top.png");
  game.tap("right_flip_btn");
  // The two limits look different: above, the button was there but shut; here it is gone and the
  // level that is needed stands on the screen.
  EXPECT_FALSE(game.has("strengthen_btn"));
  EXPECT_EQ(game.textOf("limit_level_val_txt"), "21");
  game.savePicture("elements_too_early.png");
  for (int i = 0; i < 12; ++i) game.tap("right_flip_btn");
  EXPECT_EQ(game.textOf("attr_name_txt"), "Thunder defence");
}

class FragmentsTest : public GrowthTest {
protected:
  void openWith(std::vector<std::pair<uint32_t, uint32_t>> fragments) {
    enterRich([&](Role& role) {
      for (const auto& [id, count] : fragments)
        server::give(role, server::Thing{vmsg::THING_FRAGMENT, id, count});
    });
    open(ENTRY_FRAGMENTS);
  }

  // Cells have the same names in every row, so the cell is looked up within its row and not on the
  // whole stage. Both row and cell must exist.
  void tapCell(size_t row, const char* cell) {
    game.tap(*static_cast<eng::ui::ListView*>(game.find("table"))->item(row)->find(cell));
  }
};

TEST_F(FragmentsTest, TheCompleteOneComesFirstAndBecomesAWeapon) {
  // Given in mixed order. 1002 has all its 25 pieces and must come first, although 1012 has more
  // of them, 50, but needs 55.
  openWith({{1006, 5}, {1012, 50}, {1002, 25}});
  const int weapons = storedRole().weapons().weapons_size();
  EXPECT_FALSE(game.has("do_btn")) << "until one is tapped";
  tapCell(0, "cell_0");
  EXPECT_EQ(game.textOf("from_num_txt"), "25/25");
  game.savePicture("fragments_weapons.png");
  tapTwice("do_btn");
  // The second tap came before the answer, yet there is one weapon more and 3000 coins were paid
  // once.
  EXPECT_EQ(storedRole().weapons().weapons_size(), weapons + 1);
  EXPECT_EQ(user().coin, kCoins - 3000);
  EXPECT_EQ(game.textOf("from_num_txt"), "0/25");
  EXPECT_FALSE(game.has("do_btn"));
  EXPECT_THAT(game.dump(), HasSubstr("You'll find it in your armoury"));
  game.savePicture("fragments_built.png");

  tapCell(0, "cell_0");
  EXPECT_EQ(game.textOf("from_num_txt"), "50/55");
  tapAndSettle("do_btn");
  // Five pieces are lacking, so the last tap sent nothing. The one request is that of the weapon
  // built before, in spite of its two taps.
  EXPECT_EQ(timesSent(vmsg::CMD_FRAGMENT_COMPOSE), 1);
  tapAndSettle("to_cell");
  EXPECT_TRUE(game.has("WeaponInfoPanel"));
}

TEST_F(FragmentsTest, WhoHasOnlyThoseOfEquipmentSeesThem) {
  openWith({{2022, 7}});
  tapCell(0, "cell_0");
  EXPECT_EQ(game.textOf("from_num_txt"), "7/20");
  game.savePicture("fragments_equipment.png");
  tapCell(1, "cell_3");
  EXPECT_FALSE(game.has("do_btn"));
  game.tap("to_cell");
  EXPECT_TRUE(game.has("EquipInfoPanel"));
}

TEST_F(FragmentsTest, WithoutAnyNoneIsChosen) {
  openWith({});
  EXPECT_FALSE(game.has("frame_2"));
  game.savePicture("fragments_none.png");
}

}  // namespace
