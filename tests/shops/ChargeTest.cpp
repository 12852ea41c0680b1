// The charge store with its offers, the VIP pages and the purchase of coins, by taps.
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/tips/ItemLackPanel.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/game/vip/BuyCoinPanel.h"
#include "Classes/game/vip/VIPControl.h"
#include "tests/shops/ShopsTest.h"

namespace {

using eng::ui::LoadingBar;
using testing::HasSubstr;

// Both helpers dereference what they find, so a test may ask only for rows and labels that are on
// screen by then.
class ChargeTest : public ShopsTest {
protected:
  eng::ui::Widget& row(size_t index) { return *shown<eng::ui::ListView>("table").item(index); }
  std::string textIn(eng::ui::Widget& half, const char* label) {
    return half.get<eng::ui::Label>(label).text();
  }
};

// The second tap comes before any reply has been waited for, which is when a double order could
// slip out.
TEST_F(ChargeTest, TwoQuickTapsBuyOnceAndTheStoreFollows) {
  enterOpenCity();
  visit(ENTRY_GOLD_STORE, vmsg::CMD_GOLD_QUERY_STORE);
  EXPECT_FALSE(row(2).find("item_1")->isEnabled());
  EXPECT_THAT(textIn(*row(1).find("item_0"), "desc_txt"), HasSubstr("First purchase: +300"));
  const uint32_t gold = user().gold;
  // The place is worked out once, before the first tap, so that both taps hit the same spot
  // whatever the first one opens above it. worldRect counts from the world's origin and a tap from
  // the visible corner, hence the subtraction.
  const eng::Point product =
      row(1).find("item_0")->worldRect().middle() - eng::view().visibleOrigin();
  game.tap(product);
  game.tap(product);
  waitForPayment();

  // The first-purchase offer read above accounts for 300 of these 600; a second order would have
  // added more.
  EXPECT_EQ(user().gold, gold + 600);
  EXPECT_EQ(user().VIPLv, 2u);
  EXPECT_THAT(game.dump(), HasSubstr("title_2")) << "over his head";
  EXPECT_THAT(game.dump(), HasSubstr("Your purchase has arrived"));
  EXPECT_EQ(user().manualBuyLimit, 5);
  EXPECT_EQ(game.textOf("gold_bar_val_txt"), "600/1000");
  EXPECT_THAT(textIn(*row(1).find("item_0"), "desc_txt"), HasSubstr("Every purchase: +30"));
  EXPECT_FALSE(BasePanel::getIsInLoading());
  // The entry for a first top-up has no more use once one is made, so the purchase must close it.
  EXPECT_FALSE(the<EntryControl>().isEntryOpen(ENTRY_FIRST_CHARGE));

  // The store is left on the item tab on purpose: when it is opened again it must start on the
  // charge tab, not on the one used last.
  tapAndLook("tab_item");
  game.savePicture("shop_items.png");
  game.tap("RmbShopPanel/close_btn");
  visit(ENTRY_GOLD_STORE, vmsg::CMD_GOLD_QUERY_STORE);
  EXPECT_TRUE(game.find("tab_charge")->isHighlighted());
}

TEST_F(ChargeTest, ARefusedOrderEndsItsMask) {
  enterOpenCity([](server::Role& role) {
    // With the total already at the largest int32_t, no further purchase can be added to it, so
    // the server has to refuse the order.
    role.mutable_gold()->set_totalgoldbymoney(std::numeric_limits<int32_t>::max());
  });
  visit(ENTRY_GOLD_STORE, vmsg::CMD_GOLD_QUERY_STORE);
  // The gold is far beyond the level: nothing wraps around.
  EXPECT_EQ(game.textOf("remain_gold_txt"), "0");
  EXPECT_EQ(shown<LoadingBar>("gold_bar").percent(), 100);
  game.tap(*row(0).find("item_1"));
  waitForRefusal(vmsg::CMD_GOLD_BUY_STORE);
  settle();
  // The loading mask goes up with the order, and a refusal must take it down just as a success
  // does, or the panel would stay blocked.
  EXPECT_FALSE(BasePanel::getIsInLoading());
}

TEST_F(ChargeTest, AMissingItemLeadsToTheItemTabWhosePicturesStayInTheirFolder) {
  enterOpenCity();
  // The prompt is called directly, so the test needs no feature that happens to lack item 9.
  the<TipControl>().getItemLackPanel().promptBuyItem(9);
  waitForReply(vmsg::CMD_GOLD_QUERY_STORE_ITEM);
  game.tap("more_btn");
  waitForReply(vmsg::CMD_GOLD_QUERY_STORE);
  EXPECT_EQ(textIn(row(0), "gold_num_txt"), "5 Golden Gear");

  // This reply is made by hand and given straight to the panel, because its icon path climbs out
  // of the item folder with "..". The cell must then stay without a picture.
  vmsg::CSQueryRMBStoreRsp store;
  vmsg::CSRMBStoreProductInfo& product = *store.add_products();
  product.set_tabid(RmbShopPanel::TAB_ITEM);
  product.set_elmttype(vmsg::THING_GOLD);
  product.set_icon("../item/icon_coin");
  the<ShopControl>().getRmbShopPanel().updateUI(store);
  EXPECT_EQ(row(0).get<eng::ui::Image>("cell_img").pictureName(), "");
}

TEST_F(ChargeTest, TheOffersComeOneAfterTheOther) {
  enterGame([](server::Role& role) {
    role.mutable_player()->set_level(20);
    // One past the last task means that none is left to do.
    role.mutable_task()->set_taskid(the<TaskControl>().getMaxTaskID() + 1);
  });
  // Waits up to 5 seconds for the panel and one more for it to come to rest. ASSERT_TRUE returns
  // from the function it stands in and needs that to return void, as this lambda does.
  const auto waitForPanel = [&](const char* panel) {
    ASSERT_TRUE(game.waitFor([&] { return game.has(panel); }, 5)) << panel;
    game.run(1);
  };
  waitForPanel("SignInPanel");
  game.tap("SignInPanel/close_btn");
  waitForPanel("BuyMonthCardPanel");
  game.savePicture("shop_month_card.png");
  // Pressed twice at one fixed point, as with the gold above; the card must still end up with 30
  // days.
  const eng::Point buy = game.find("buy_btn")->worldRect().middle() - eng::view().visibleOrigin();
  game.tap(buy);
  game.tap(buy);
  waitForPayment();
  EXPECT_EQ(user().monthCardInfo.totaldays(), 30u);

  // Who has the card is not asked for a first top-up; its first gold is waiting instead.
  waitForPanel("GetAwardPanel");
  // Read after the payment, so that the 100 below can come only from the card's award.
  const uint32_t gold = user().gold;
  game.tap("get_btn");
  waitForReply(vmsg::CMD_PLAYER_GET_MONTH_CARD_AWARD);
  EXPECT_EQ(user().gold, gold + 100);
}

// The role is a plain new one here, and two seconds give the panels time to appear if they were
// going to.
TEST_F(ChargeTest, NoOfferComesBeforeItsModule) {
  enterGame();
  game.run(2);
  for (const char* panel : {"SignInPanel", "BuyMonthCardPanel", "FirstChargePanel"})
    EXPECT_FALSE(game.has(panel)) << panel;
}

// The same get_btn does two things: before a top-up it leads to the store, afterwards it claims
// the reward. So the activity is visited twice, with the purchase in between.
TEST_F(ChargeTest, TheFirstTopUpIsOfferedMadeAndRewarded) {
  enterOpenCity();
  openEntry(ENTRY_FIRST_CHARGE);
  game.run(0.5);
  game.savePicture("shop_first_charge.png");
  tapAndLook("FirstChargePanel/close_btn");

  visit(ENTRY_ACTIVITIES, vmsg::CMD_COUPON_QUERY_PACKAGES);
  tapAndLook("act_2");
  game.savePicture("act_charge.png");
  game.tap("get_btn");
  waitForReply(vmsg::CMD_GOLD_QUERY_STORE);
  game.tap(*row(0).find("item_1"));
  waitForPayment();
  tapAndLook("RmbShopPanel/close_btn");
  EXPECT_FALSE(game.has("entry_29"));

  visit(ENTRY_ACTIVITIES, vmsg::CMD_COUPON_QUERY_PACKAGES);
  tapAndLook("act_2");
  const uint64_t coins = user().coin;
  game.tap("get_btn");
  waitForReply(vmsg::CMD_COUPON_CLAIM_FIRST_CHARGE);
  EXPECT_EQ(user().coin, coins + 20000);
  EXPECT_FALSE(game.find("get_btn")->isTouchEnabled());
}

TEST_F(ChargeTest, TheVipPagesAtTheBottomInTheMiddleAndAtTheTop) {
  // At the top level there is no next threshold, so the progress shows the bare total instead of a
  // fraction.
  const struct {
    uint32_t level, bought;
    const char* progress;
    bool hasWeapon;
  } kPlayers[] = {
      {0, 0, "0/100", false}, {5, 6560, "6560/8000", true}, {10, 101060, "101060", false}};
  enterOpenCity();
  for (const auto& player : kPlayers) {
    const std::string level = std::to_string(player.level);
    SCOPED_TRACE("VIP " + level);
    // The role changes while the player stays in the city, so every round must end there with all
    // panels closed.
    changeRole([&](server::Role& role) {
      role.mutable_player()->set_viplv(player.level);
      role.mutable_gold()->set_totalgoldbymoney(player.bought);
    });
    visit(ENTRY_GOLD_STORE, vmsg::CMD_GOLD_QUERY_STORE);
    game.savePicture("shop_vip" + level + ".png");
    game.tap("vip_btn");
    waitForReply(vmsg::CMD_PLAYER_QUERY_VIP);
    game.savePicture("vip" + level + ".png");
    EXPECT_EQ(game.textOf("vip_progress_txt"), player.progress);
    EXPECT_EQ(game.find("flip_left_btn")->isTouchEnabled(), player.level > 0);
    EXPECT_EQ(game.find("flip_right_btn")->isTouchEnabled(), player.level < 10);
    EXPECT_EQ(game.has("vip_full_tip"), player.level == 10);
    EXPECT_EQ(game.has("award_weapon_cell"), player.hasWeapon);

    // Level 0 cannot flip left, so it goes right to page 1; the others go one page down. The
    // number looked for is 60 + 10 * page: 70 for level 0, 100 for level 5 (page 4) and 150 for
    // level 10 (page 9).
    game.tap(player.level ? "flip_left_btn" : "flip_right_btn");
    const uint32_t page = player.level ? player.level - 1 : 1;
    EXPECT_THAT(game.textOf("permission_scroll_1/permission_desc_txt"),
                HasSubstr(std::to_string(60 + 10 * page)));
    if (player.hasWeapon) {
      tapAndLook("award_weapon_cell");
      EXPECT_TRUE(game.has("ItemInfoPanel"));
      // A tap near the corner, away from the item's panel, comes before the next button is used.
      game.tap(eng::Point{20, 20});
    }
    game.tap("charge_btn");
    waitForReply(vmsg::CMD_GOLD_QUERY_STORE);
    tapAndLook("RmbShopPanel/close_btn");
  }
}

TEST_F(ChargeTest, CoinsAreBoughtUntilTheDaysLimitWhichAVipLevelRaises) {
  enterRich();
  visit(ENTRY_BUY_COINS, vmsg::CMD_PLAYER_QUERY_BUY_COIN);
  // A copy, not a reference: user() refers to the live data, which the purchases below change.
  const UserInfo before = user();
  for (int i = 0; i < 5; ++i) {
    game.tap("buy_btn");
    agree(vmsg::CMD_PLAYER_BUY_COIN);
  }
  EXPECT_EQ(user().gold, before.gold - 90);
  // A lower bound only, since a purchase may bring more than the 15000.
  EXPECT_GE(user().coin, before.coin + 5 * 15000);
  // The blank in front keeps a number such as 10/5 from matching as well.
  EXPECT_THAT(game.textOf("buy_num_txt"), HasSubstr(" 0/5"));

  tapAndLook("buy_btn");
  game.tap("PromptPayPanel/charge_btn");
  waitForReply(vmsg::CMD_GOLD_QUERY_STORE);
  game.tap(*row(0).find("item_1"));
  waitForPayment();
  game.tap("RmbShopPanel/close_btn");
  settle();
  // The top-up raised the limit from 5 to 8 while the five purchases stay counted, which leaves 3.
  // The open panel must show this without being visited again.
  EXPECT_THAT(game.textOf("buy_num_txt"), HasSubstr(" 3/8"));

  // Started by hand, so that the picture does not depend on what a purchase brings; 0.4 seconds
  // catches the effect midway.
  the<VIPControl>().getBuyCoinPanel().showMultiEff(5);
  game.run(0.4);
  game.savePicture("shop_coins.png");
  game.run(2);
}

}  // namespace
