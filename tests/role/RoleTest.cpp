// The role screens, the bag's grid, and the panels of single things.
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/bag/CBuyItemPanel.h"
#include "Classes/game/bag/ItemInfoPanel.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "engine/ui/ScrollView.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"
#include "server/roles/Rivals.h"
#include "tests/player/PlayerTest.h"

using server::give;
using server::item;
using server::Role;
using testing::Contains;
using testing::HasSubstr;

namespace {

constexpr uint32_t kCoin = 1110, kBetterCoin = 1120;  // amulets
constexpr int kAttackOfCoin = 94;
constexpr uint32_t kMedicine = 17001, kBullets = 17005, kPowerStone = 101, kGift = 20001;

server::Thing piece(uint32_t id) { return {vmsg::THING_EQUIPMENT, id, 1}; }

// openWith() settles what is in the bag before the role screen opens, so the tests can name cells
// by number: the first thing given lies in bag_cell_0. Taps go through tapAndSettle() wherever the
// next line reads what the server has answered.
class RoleTest : public PlayerTest {
protected:
  // The bag holds nothing else.
  void openWith(const server::Things& things) {
    enterOpenCity([&](Role& role) {
      role.mutable_bag()->clear_celllst();
      give(role, things);
    });
    openEntry(ENTRY_ROLE);
    settle();
  }

  void tapAndSettle(std::string_view widget) {
    game.tap(widget);
    settle();
  }

  // Read from the screen, so the tests check what the player sees. A text that does not begin with
  // a number throws and ends the test.
  int shownAttack() { return std::stoi(game.textOf("role_info_layout/atk_val_txt")); }

  // A reference to the live values: a test that compares before and after must copy the number
  // first.
  UserInfo& user = the<UserObj>().info;
};

}  // namespace

TEST_F(RoleTest, EquipmentIsPutOnSwappedAndTakenOff) {
  openWith({piece(kCoin), piece(kBetterCoin)});
  // Every later value is measured from this one, so the role's own attack need not be known.
  const int bare = shownAttack();
  tapAndSettle("bag_cell_0");
  EXPECT_FALSE(game.has("worn_card"));
  tapAndSettle("equip_btn");
  EXPECT_EQ(shownAttack(), bare + kAttackOfCoin);
  game.run(3);
  game.savePicture("role_bag.png");

  tapAndSettle("bag_cell_0");
  game.savePicture("role_compare.png");
  EXPECT_EQ(game.textOf("equip_btn"), "Swap");
  // The card tells the gain over the piece that is worn, which is why it is added to the first
  // coin's attack below.
  const int promised = std::stoi(game.textOf("shown_card/base_attr_add_val_txt"));
  tapAndSettle("equip_btn");
  EXPECT_EQ(shownAttack(), bare + kAttackOfCoin + promised);

  // Nothing is worn there, so the tap opens no panel.
  tapAndSettle("armor_cell");
  EXPECT_FALSE(game.has("EquipInfoPanel"));
  tapAndSettle("amulet_cell");
  game.savePicture("role_worn.png");
  EXPECT_FALSE(game.has("sale_btn"));
  // The same button takes off a piece that is worn. Both amulets are then back in the bag, as the
  // capacity shows.
  tapAndSettle("equip_btn");
  EXPECT_EQ(shownAttack(), bare);
  EXPECT_EQ(game.textOf("capacity_txt"), "2/120");
}

// Until the answer comes the bag shows the piece as before.
TEST_F(RoleTest, ASlowLinkLetsNobodyUndoWhatHePutsOn) {
  openWith({piece(kCoin), piece(kBetterCoin)});
  for (const char* const button : {"bag_cell_0", "equip_btn"}) tapAndSettle(button);
  // With an empty step the server stands still, and no answer can come. The second pair of taps
  // therefore meets a bag that still shows the better coin in cell 0.
  game.keepInStep([] {});
  for (const char* const button : {"bag_cell_0", "equip_btn", "bag_cell_0", "equip_btn"}) {
    tapAny({button});
    game.run(0.5);
  }
  // The server runs again and answers what has been sent. The better coin must be worn; had the
  // second pair been obeyed too, it could have brought the old one back.
  game.keepInStep([this] { stepServer(); });
  settle();
  EXPECT_EQ(storedRole().worn(0).equipid(), kBetterCoin);
}

// Of shoes the screens show more than fights reckon with, and they grow with their level.
TEST_F(RoleTest, ComparedShoesDifferByWhatTheirCardsSay) {
  constexpr uint32_t kShoes = 4110, kBetterShoes = 4120;
  // Worn and other shoes with their levels. The last row has them at odds: a better make at level
  // 1 against a lesser one at level 9 is marked all the same.
  constexpr struct {
    uint32_t worn, wornLevel, other, otherLevel;
    bool isMarked;  // for its make, whatever it gives now
  } kCases[] = {{kBetterShoes, 1, kShoes, 1, false},
                {kShoes, 1, kBetterShoes, 1, true},
                {kShoes, 9, kShoes, 3, false},
                {kShoes, 9, kBetterShoes, 1, true}};
  openWith({});
  const auto shown = [this](const char* label) { return std::stoi(game.textOf(label)); };
  for (const auto& each : kCases) {
    // Both places are emptied and filled again, so in each case bag_cell_0 is the other pair and
    // the only piece to compare with.
    changeRole([&](Role& role) {
      vmsg::CSEquipInfo worn = server::newEquipment(role, each.worn);
      vmsg::CSEquipInfo other = server::newEquipment(role, each.other);
      worn.set_level(each.wornLevel);
      other.set_level(each.otherLevel);
      role.clear_worn();
      *role.add_worn() = worn;
      role.mutable_bag()->clear_celllst();
      server::putInBag(role, other);
    });
    settle();
    EXPECT_EQ(isMarked(ENTRY_ROLE), each.isMarked);
    tapAndSettle("bag_cell_0");
    game.savePicture("role_shoes.png");
    const int difference =
        shown("shown_card/base_attr_val_txt") - shown("worn_card/base_attr_val_txt");
    // The number has no sign; whether it is a gain or a loss is told by the colour alone. An equal
    // pair would not be green.
    EXPECT_EQ(shown("shown_card/base_attr_add_val_txt"), std::abs(difference));
    const bool isGreen =
        game.find("shown_card/base_attr_add_val_txt")->color() == eng::Color{0, 255, 0};
    EXPECT_EQ(isGreen, difference > 0) << difference;
    // The panel must be gone before the next case changes the role and taps the bag.
    game.tap("EquipInfoPanel/close_btn");
  }
}

TEST_F(RoleTest, ThingsAreSoldOnceForWhatThePanelSays) {
  openWith({item(kPowerStone, 3), piece(kCoin)});
  // Copied, because the sales change user.coin itself.
  const uint64_t coins = user.coin;
  tapAndSettle("bag_cell_0");
  game.savePicture("role_item.png");
  uint64_t promised = std::stoul(game.textOf("sale_price_val_txt"));
  // The place is kept because the button may be gone after the first tap. The second tap hits the
  // same spot at once, before an answer is waited for, and still only one sale may be sent.
  const eng::Point sell = game.find("use_btn")->worldRect().middle();
  game.tap("use_btn");
  game.tap(sell);
  settle();
  EXPECT_EQ(timesSent(vmsg::CMD_BAG_SELL), 1);

  settle();
  tapAndSettle("bag_cell_0");
  // The stones are gone, so the amulet has moved up into cell 0. Its price is added, and the coins
  // are compared once for both sales.
  promised += std::stoul(game.textOf("shown_card/sale_price_val_txt"));
  tapAndSettle("sale_btn");
  // Selling equipment is asked about first, unlike the stones.
  tapAndSettle("yes_btn");
  settle();
  EXPECT_EQ(user.coin, coins + promised);
  EXPECT_FALSE(game.has("bag_cell_0"));
  game.run(3);
  game.savePicture("role_empty.png");
}

TEST_F(RoleTest, APackageShowsItsContentsAndIsOpened) {
  openWith({item(kGift)});
  tapAndSettle("bag_cell_0");
  game.savePicture("role_package.png");
  EXPECT_TRUE(game.has("elmts_list/cell_0"));
  game.tap("open_btn");
  waitForReply(vmsg::CMD_ITEM_OPEN_PACKAGE);
  EXPECT_EQ(the<BagControl>().getItemCnt(kGift), 0u);
}

TEST_F(RoleTest, TabsSortAFullBag) {
  server::Things things = {item(kPowerStone, 999), item(kMedicine, 1)};
  // The two items are followed by 118 amulets, which makes 120 cells, numbered 0 to 119. The
  // equipment tab must then end at cell 117.
  things.resize(120, piece(kCoin));
  openWith(things);
  EXPECT_TRUE(game.has("bag_cell_119"));
  game.savePicture("role_full.png");
  auto& grid = *static_cast<eng::ui::ScrollView*>(game.find("bag_scroll"));
  grid.jumpToBottom();
  game.tap("equip_tab_btn");
  // The highest place of the content, as a negative offset: a view of 400 with content of 1000
  // would give -600. It is worked out after the tab is tapped, since the tab changes the content's
  // height.
  const float top = grid.size().height - grid.innerSize().height;
  // Right after the tap the grid is still on its way; it glides to the top and has arrived 0.9 s
  // later.
  EXPECT_GT(grid.innerPosition().y, top);
  game.run(0.9);
  EXPECT_FLOAT_EQ(grid.innerPosition().y, top);
  EXPECT_TRUE(game.has("bag_cell_117") && !game.has("bag_cell_118"));
  game.tap("item_tab_btn");
  EXPECT_TRUE(game.has("bag_cell_0") && !game.has("bag_cell_1"));
  game.tap("bag_toggle_btn");
  EXPECT_EQ(game.textOf("detail_layout/fight_power_val_txt"), std::to_string(user.fightPower));
  game.savePicture("role_details.png");

  tapAndSettle("weapon_cell");
  EXPECT_TRUE(game.has("WeaponInfoPanel"));
  // Escape closes only the panel on top, and the role's stays.
  game.hit("Escape");
  EXPECT_TRUE(game.has("RoleInfoPanel"));
}

TEST_F(RoleTest, WhereAThingIsFoundIsNamedAndATapLeadsThere) {
  constexpr uint32_t kBolt = 201, kFragmentOfAnEliteStage = 1002;
  // The second and third cases are the same row of the list, with one stage more won in between:
  // at 4 it is refused, at 5 it opens.
  constexpr struct {
    uint32_t stagesWon;
    size_t row;
    const char* stage;
    const char* opens;  // null while he cannot go there
  } kCases[] = {
      {4, 0, "Dusty Road", "CLevelEnterPanel"},
      {4, 2, "Windy Bridge", nullptr},
      {5, 2, "Windy Bridge", "CLevelEnterPanel"},  // his next one
  };
  enterOpenCity();
  for (const auto& each : kCases) {
    SCOPED_TRACE(each.stage);
    changeRole([&](Role& role) { role.mutable_player()->set_newestwarmapid(each.stagesWon); });
    // The map is asked for again, so that the client knows the new number of stages before the
    // list is shown.
    the<WarMapControl>().sendQueryWarMapInfoRqst();
    settle();
    the<TipControl>().showItemTipPanel(vmsg::THING_ITEM, kBolt, 1, /*allowDropList=*/true);
    game.run(0.5);
    auto& rows = dynamic_cast<eng::ui::ListView&>(*game.find("drop_list"));
    EXPECT_EQ(rows.item(each.row)->get<eng::ui::Label>("war_name_txt").text(), each.stage);
    // Otherwise the refusal of the second case would still be found in the third, which must have
    // none.
    game.forget();
    game.tap(*rows.item(each.row));
    settle();
    game.run(0.5);
    const std::string kRefusal = "You haven't come this far yet.";
    // The refusal must be there exactly when nothing opens, so a row that does both fails, and so
    // does one that does neither.
    EXPECT_EQ(testing::Matches(Contains(HasSubstr(kRefusal)))(game.log()), !each.opens);
    if (each.opens) EXPECT_TRUE(game.has(each.opens));
    BaseScene::running()->cleanUI();
  }
  the<TipControl>().showItemTipPanel(vmsg::THING_FRAGMENT, kFragmentOfAnEliteStage, 1, true);
  game.run(0.5);
  game.savePicture("prompt_found_in_elite.png");
  EXPECT_FALSE(game.has("drop_list"));
  EXPECT_THAT(game.textOf("drop_layout/tip_txt"), HasSubstr("Found in Elite"));
}

// He enters without the open city that the other tests prepare. Not even the request for the bag
// may be sent.
TEST_F(RoleTest, ANewcomerSeesHisValuesButNoBag) {
  enterGame();
  the<EntryControl>().enter(ENTRY_ROLE);
  settle();
  EXPECT_TRUE(game.has("detail_layout"));
  EXPECT_FALSE(game.has("bag_toggle_btn"));
  EXPECT_EQ(timesSent(vmsg::CMD_BAG_QUERY), 0);
}

TEST_F(RoleTest, TenAreBoughtForThePriceOnTheButton) {
  enterOpenCity([](Role& role) { give(role, {server::coins(9000), server::gold(500)}); });
  for (const uint32_t id : {kMedicine, kBullets}) {
    // The role may hold some already, so only the ten that are added count.
    const uint32_t held = the<BagControl>().getItemCnt(id);
    // The sum of both purses lets one check serve for either currency, whichever the thing is sold
    // for.
    const uint64_t wealth = user.coin + user.gold;
    the<BagControl>().getBuyItemPanel().open();
    the<BagControl>().getBuyItemPanel().setCfgID(id, vmsg::THING_ITEM);
    game.savePicture("role_buy.png");
    const uint64_t price = std::stoul(game.textOf("buy_ten_cost_txt"));
    game.tap("buy_ten_btn");
    if (id == kBullets) game.tap("yes_btn");  // gold is asked for first
    waitForReply(vmsg::CMD_BAG_BUY_ITEM);
    EXPECT_EQ(the<BagControl>().getItemCnt(id), held + 10);
    EXPECT_EQ(user.coin + user.gold, wealth - price);
    EXPECT_FALSE(game.has("CBuyItemPanel"));
  }
}

TEST_F(RoleTest, AnotherPlayerIsLookedAt) {
  enterOpenCity();
  the<BagControl>().requestOtherRoleInfo(server::rivalUin(25));
  waitForReply(vmsg::CMD_PLAYER_QUERY_OTHER);
  game.savePicture("role_other.png");
  // The main card splits his health into a base and an addition; together they must give the total
  // among the details.
  EXPECT_EQ(std::stoi(game.textOf("role_info_layout/hp_val_txt")) +
                std::stoi(game.textOf("hp_add_val_txt")),
            std::stoi(game.textOf("detail_layout/hp_val_txt")));
  EXPECT_EQ(game.textOf("bag_toggle_btn"), "Add friend");
}
