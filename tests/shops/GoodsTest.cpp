// The black market and the limited store, by taps.
#include "Classes/basic/tool/Global.h"
#include "Classes/game/shop/goods/CRestrictShopPanel.h"
#include "server/Clock.h"
#include "tests/shops/ShopsTest.h"

namespace {

using eng::ui::Image;
using eng::ui::Label;

// The colour of a price that the player cannot pay.
constexpr eng::Color kRed{255, 0, 0};

class GoodsTest : public ShopsTest {
protected:
  // The market holds that good twice, and nothing else.
  void enterMarketWith(server::Thing thing, server::Thing price, const RoleChange& change = {}) {
    enterOpenCity([&](server::Role& role) {
      // The goods count as put out just now; with an older time the server could renew them on the
      // visit and replace what is set here.
      role.set_market_time(server::now());
      for (int i = 0; i < 2; ++i) {
        vmsg::CSBlackProductInfo& good = *role.add_market_goods();
        good.set_producttype(thing.kind);
        good.set_productcfgid(thing.id);
        good.set_productcnt(static_cast<uint32_t>(thing.count));
        good.set_currtype(price.kind);
        good.set_currcnt(static_cast<uint32_t>(price.count));
        good.set_hasbought(0);
      }
      // Applied last, so that a test can override what was set above; without a change there is
      // nothing to call.
      if (change) change(role);
    });
    visit(ENTRY_BLACK_MARKET, vmsg::CMD_PLAYER_QUERY_BLACK_MARKET);
  }
};

// Of 1000 coins the first purchase leaves 300, less than the 700 the second good costs, so its
// price turns red at once.
TEST_F(GoodsTest, AGoodIsBoughtOnceAndTheNextOneIsTooDear) {
  enterMarketWith({vmsg::THING_EQUIPMENT, 1210, 1}, server::coins(700),
                  [](server::Role& role) { role.mutable_player()->set_coin(1000); });
  tapAndLook("item_0");
  EXPECT_EQ(game.textOf("BlackShopItemInfoPanel/num_txt"), "0");
  game.tap("buy_btn");
  agree(vmsg::CMD_PLAYER_BUY_BLACK_MARKET);
  EXPECT_EQ(user().coin, 300u);
  EXPECT_TRUE(game.has("item_0/state_img"));
  EXPECT_EQ(shown<Label>("item_1/gold_txt").color(), kRed);

  for (const char* slot : {"item_0", "item_5"}) {  // bought, and never filled
    // Tapped by place and not by name, so that the tap lands there whatever state the slot is in.
    game.tap(game.find(slot)->worldRect().middle() - eng::view().visibleOrigin());
    EXPECT_FALSE(game.has("BlackShopItemInfoPanel"));
  }

  tapAndLook("item_1");
  EXPECT_EQ(game.textOf("BlackShopItemInfoPanel/num_txt"), "1");
  game.tap("buy_btn");
  // Agreeing now leads to the purchase of coins instead of the good, and the count below confirms
  // that no second order was sent.
  agree(vmsg::CMD_PLAYER_QUERY_BUY_COIN);
  EXPECT_TRUE(game.has("BuyCoinPanel"));
  EXPECT_EQ(timesSent(vmsg::CMD_PLAYER_BUY_BLACK_MARKET), 1);
}

TEST_F(GoodsTest, ShortGoldLeadsToTheVipPagesAndToTheStore) {
  enterMarketWith({vmsg::THING_WEAPON, 510, 1}, server::gold(5000));
  tapAndLook("item_0");
  game.savePicture("shop_market_good.png");
  // With gold too short no question comes first: the panel that offers a top-up opens directly. It
  // stays open beneath the VIP pages, so its other button can be tried after they are closed.
  tapAndLook("buy_btn");
  game.savePicture("shop_gold_short.png");
  game.tap("see_privilege_btn");
  waitForReply(vmsg::CMD_PLAYER_QUERY_VIP);
  tapAndLook("VIPPanel/close_btn");
  game.tap("PromptPayPanel/charge_btn");
  waitForReply(vmsg::CMD_GOLD_QUERY_STORE);
  EXPECT_TRUE(game.has("RmbShopPanel"));
}

TEST_F(GoodsTest, TheMarketIsRenewedByTimeAndThreeTimesForGold) {
  enterRich();
  visit(ENTRY_BLACK_MARKET, vmsg::CMD_PLAYER_QUERY_BLACK_MARKET);
  tapAndLook("item_2");
  game.tap("buy_btn");
  agree(vmsg::CMD_PLAYER_BUY_BLACK_MARKET);
  game.savePicture("shop_market.png");
  EXPECT_THAT(game.textOf("time_txt"), testing::StartsWith("05:59:"));

  // The question is left open over the good while six hours pass. The renewal has to close both,
  // since the good they speak of is gone.
  tapAndLook("item_1");
  tapAndLook("buy_btn");
  advance(6 * kHour);
  game.run(4);
  // One query from the visit and one sent by the client itself when the time ran out.
  EXPECT_EQ(timesSent(vmsg::CMD_PLAYER_QUERY_BLACK_MARKET), 2);
  EXPECT_FALSE(game.has("BlackShopItemInfoPanel") || game.has("CommonDialog"));
  EXPECT_FALSE(game.has("item_2/state_img"));

  advance(7 * kHour);  // midnight would close the question in any case
  game.run(4);
  tapAndLook("refresh_btn");
  EXPECT_TRUE(game.has("CommonDialog"));
  // The test starts about noon, and 6 and 7 hours have passed, so it is now about one in the
  // morning. Six more hours end well before midnight, so only the renewal can close the question.
  advance(6 * kHour);
  game.run(4);
  EXPECT_FALSE(game.has("CommonDialog")) << "the goods are new without it";

  const uint32_t gold = user().gold;
  // Three renewals a day are allowed, and together they cost 60 gold. The fourth tap brings the
  // top-up panel instead of the question.
  for (int i = 0; i < 3; ++i) {
    game.tap("refresh_btn");
    agree(vmsg::CMD_PLAYER_RESET_BLACK_MARKET);
  }
  EXPECT_EQ(user().gold, gold - 60);
  tapAndLook("refresh_btn");
  EXPECT_TRUE(game.has("PromptPayPanel"));
  game.savePicture("shop_limit_reached.png");
}

TEST_F(GoodsTest, TheLimitedStoreCountsItsStockAndChangesAtMidnight) {
  enterRich();
  visit(ENTRY_LIMITED_STORE, vmsg::CMD_STORE_QUERY_LIMITED);
  // The stock is read from the screen, as others may have bought before; only the step down by one
  // is fixed.
  const int left = std::stoi(game.textOf("item_0/num_txt"));
  tapAndLook("item_0");
  game.savePicture("shop_limited_good.png");
  game.tap("buy_btn");
  agree(vmsg::CMD_STORE_BUY_LIMITED);
  EXPECT_EQ(game.textOf("item_0/num_txt"), std::to_string(left - 1));
  game.savePicture("shop_limited.png");

  // Two different reasons not to sell: the first slot was bought by this player a moment ago, the
  // other has no stock left.
  for (const auto& [slot, words] : {std::pair{"item_0", "already"}, {"item_7", "Sold out"}}) {
    tapAndLook(slot);
    EXPECT_THAT(game.textOf("CommonDialog/desc_txt"), testing::HasSubstr(words));
    game.tap("yes_btn");
  }
  // Twelve hours cross midnight. Nothing is tapped: the client has to ask for the new goods by
  // itself, and the countdown then starts from a full day.
  advance(12 * kHour);
  waitForReply(vmsg::CMD_STORE_QUERY_LIMITED);
  EXPECT_FALSE(game.has("item_0/state_img"));
  EXPECT_THAT(game.textOf("time_txt"), testing::StartsWith("23:59:"));
}

TEST_F(GoodsTest, OddOffersAreShownForWhatTheyAre) {
  // Has to be announced before the unknown item is shown, because that is when the complaint
  // comes.
  expectComplaint("99999");
  enterRich();
  visit(ENTRY_LIMITED_STORE, vmsg::CMD_STORE_QUERY_LIMITED);
  vmsg::CSPanicBuyingStoreQueryRsp store;
  // Five seconds in the past: the countdown must stop at zero and not run below it.
  store.set_nextrefreshtime(static_cast<uint32_t>(the<Global>().getSvrTimeRelative() - 5));
  for (int i = 0; i < 10; ++i) {
    vmsg::CSPanicBuyingStoreItem& oversold = *store.add_items();
    oversold.set_type(vmsg::THING_ITEM);
    // Only the second item has an id that the client does not know; it must not be open to taps.
    oversold.set_cfgid(i == 1 ? 99999 : 201);
    // Six sold out of five would leave -1, which an unsigned number turns into a huge stock; 0 is
    // expected.
    oversold.set_totalbuycnt(5);
    oversold.set_totalboughtcnt(6);
  }
  the<ShopControl>().onLimitedStore(store);
  EXPECT_EQ(game.textOf("item_0/num_txt"), "0");
  EXPECT_EQ(shown<Image>("item_0/state_img").pictureName(), "other/sell_out_img.png");
  EXPECT_FALSE(game.find("item_1")->isTouchEnabled());
  EXPECT_EQ(game.textOf("time_txt"), "00:00:00");
  // As the refresh time is already over, the client asks the server for real goods.
  waitForReply(vmsg::CMD_STORE_QUERY_LIMITED);
}

}  // namespace
