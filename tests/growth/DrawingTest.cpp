// The lottery and the soul cards.
#include "Classes/game/lottery/LotteryControl.h"
#include "Classes/game/lottery/LotteryStartPanel.h"
#include "Classes/game/lottery/PrizeRank.h"
#include "Classes/game/qianghun/CQianghunCard.h"
#include "Classes/game/qianghun/CQianghunControl.h"
#include "tests/growth/GrowthTest.h"
#include "tests/player/Belongings.h"

namespace {

using server::Role;
using testing::ElementsAre;
using testing::StartsWith;

class ShowTest : public GrowthTest {
protected:
  // Saves before it runs, so the first picture shows the state at the call. Eight pictures 0.45
  // apart are numbered 0 to 7 and cover 3.6 seconds.
  void film(const std::string& name, int pictures, double secondsApart) {
    for (int i = 0; i < pictures; ++i) {
      game.savePicture(name + "_" + std::to_string(i) + ".png");
      game.run(secondsApart);
    }
  }
};

class LotteryTest : public ShowTest {
protected:
  // Needs the gold prices to be open. It returns with the server's reply, when the show of the
  // prizes is still to come.
  void drawTenForGold() {
    game.tap("gold_batch_lottery_img");
    game.tap("yes_btn");
    waitForReply(vmsg::CMD_PLAYER_LOTTERY_DRAW);
  }

  // The first tap takes the free draw; only after that does the second one lead to the prices.
  void openGoldPrices() {
    enterRich();
    open(ENTRY_LOTTERY);
    tapAndSettle("gold_lottery_layout");
    game.tap("gold_lottery_layout");
  }
};

// The free draws must cost nothing and be sent once each, even when tapped twice. The second half
// checks that the mark returns by itself in an open panel.
TEST_F(LotteryTest, FreeDrawsAreTakenOnceAndComeAgain) {
  enterRich();
  EXPECT_TRUE(isMarked(ENTRY_LOTTERY));
  open(ENTRY_LOTTERY);
  game.savePicture("lottery_free.png");
  tapTwice("gold_lottery_layout");
  tapTwice("coin_lottery_layout");
  // Four taps, but one draw for gold and one for coins.
  EXPECT_EQ(timesSent(vmsg::CMD_PLAYER_LOTTERY_DRAW), 2);
  EXPECT_EQ(user().gold, kGold);
  EXPECT_EQ(user().coin, kCoins);
  EXPECT_FALSE(isMarked(ENTRY_LOTTERY));
  // Leaves the last digit of the seconds open, so the text may read from 47:59:59 down to
  // 47:59:50.
  EXPECT_THAT(game.textOf("gold_free_time_txt"), StartsWith("47:59:5"));
  game.savePicture("lottery_waiting.png");

  tapAndSettle("LotteryPanel/back_btn");
  // Stops 15 seconds before the coin draw is free again, so the panel opens without the mark and
  // must show it while it stays open.
  advance(the<LotteryControl>().getCoinLotFreeTime() - 15);
  open(ENTRY_LOTTERY);
  EXPECT_FALSE(game.has("text_coin_free_img"));
  game.run(15);
  EXPECT_TRUE(game.has("text_coin_free_img"));
}

TEST_F(LotteryTest, OnASlowLinkTheWaitEndsWithThePrize) {
  enterRich();
  open(ENTRY_LOTTERY);
  game.tap("coin_lottery_layout");
  waitForReply(vmsg::CMD_PLAYER_LOTTERY_DRAW);
  game.tap("coin_lottery_layout");
  game.run(3);
  constexpr int kFramesBetweenAnswers = 60;
  // The server moves only on every 60th frame, so the answers to one draw arrive far apart. The
  // counter lives in the lambda, which is why it is mutable.
  game.keepInStep([this, frame = 0]() mutable {
    if (++frame % kFramesBetweenAnswers == 0) stepServer();
  });
  game.tap("coin_once_lottery_img");
  waitForReply(vmsg::CMD_PLAYER_LOTTERY_DRAW);
  game.savePicture("lottery_one_prize.png");
  EXPECT_FALSE(BasePanel::getIsInLoading());
}

TEST_F(LotteryTest, TenPrizesAreRevealedOneByOne) {
  openGoldPrices();
  game.run(3);
  game.savePicture("lottery_prices.png");
  drawTenForGold();
  EXPECT_EQ(user().gold, kGold - 450);
  // The reply is here, but no prize is revealed yet.
  EXPECT_FALSE(game.has("prize_0"));
  film("lottery_show", 8, 0.45);
  // An assertion, since the next steps tap this very prize.
  ASSERT_TRUE(game.waitFor([&] { return game.has("prize_9"); }, 20));
  game.run(0.5);
  // Carries on the numbering of the film, which ended at 7.
  game.savePicture("lottery_show_8.png");
  game.tap("prize_9/cell_bg");
  EXPECT_TRUE(game.has("ItemInfoPanel"));
}

TEST_F(LotteryTest, AShowCanBeCutShortAtAnyMoment) {
  openGoldPrices();
  // Zero closes the panel right after the reply; the other times fall later into the show.
  for (const double seconds : {0.0, 1.0, 1.6, 2.1}) {
    drawTenForGold();
    game.run(seconds);
    tapAndSettle("WeaponLotResultPanel/close_btn");
    game.run(1);
  }
  drawTenForGold();
  game.run(2);
  game.tap("again_btn");
  game.tap("yes_btn");
  waitForReply(vmsg::CMD_PLAYER_LOTTERY_DRAW);
  // A repeated draw must begin with an empty panel and not keep the prizes of the last one.
  EXPECT_FALSE(game.has("prize_0"));
  game.run(1.2);
  // The link breaks in the middle of the show, which must still reach its last prize.
  cutLink();
  reconnect();
  EXPECT_TRUE(game.waitFor([&] { return game.has("prize_9"); }, 20));
  // Four draws in the loop, one after it and one by the button for another: six times 450, and the
  // lost link adds none.
  EXPECT_EQ(user().gold, kGold - 6 * 450);
}

TEST_F(LotteryTest, WhatLacksIsOffered) {
  // Ten coins are too few for a paid draw, while the free one is still to be had.
  enterRich([](Role& role) { role.mutable_player()->set_coin(10); });
  open(ENTRY_LOTTERY);
  game.tap("vip_lottery_layout");
  game.savePicture("lottery_vip.png");
  game.tap("vip_lottery_img");
  game.tap("PromptPayPanel/close_btn");
  game.tap("LotteryStartPanel/close_btn");

  tapAndSettle("coin_lottery_layout");
  game.tap("coin_lottery_layout");
  game.tap("coin_once_lottery_img");
  game.run(3);
  game.savePicture("lottery_coin_ways.png");
  tapAndSettle("entry_btn_11");
  EXPECT_TRUE(game.has("CQianghunPanel"));
  EXPECT_FALSE(game.has("CoinGetWayPanel") || game.has("LotteryPanel"));
  // Only the free draw went out; the one he could not pay for was never sent.
  EXPECT_EQ(timesSent(vmsg::CMD_PLAYER_LOTTERY_DRAW), 1);

  // The panel from which he left for coins is still there.
  changeRole(makeRich);
  tapAndSettle("CQianghunPanel/close_btn");
  tapAndSettle("coin_once_lottery_img");
  EXPECT_EQ(timesSent(vmsg::CMD_PLAYER_LOTTERY_DRAW), 2);
  EXPECT_FALSE(BasePanel::getIsInLoading());
}

TEST_F(LotteryTest, OnlyASingleDrawIsShownAsFree) {
  enterRich();
  const struct {
    uint32_t type;
    const char* price;
    bool isFree;
  } cases[] = {{vmsg::LOTTERY_COIN_SINGLE, "once_coin_val_txt", true},
               {vmsg::LOTTERY_GOLD_SINGLE, "once_gold_val_txt", true},
               {vmsg::LOTTERY_COIN_BATCH, "batch_coin_val_txt", false},
               {vmsg::LOTTERY_VIP, "vip_gold_val_txt", false}};
  for (const auto& each : cases) {
    // Each type is opened with the same second argument, so the type alone decides whether the
    // price reads 0.
    the<LotteryControl>().getLotteryStartPanel().openWithLotteryType(each.type, true);
    EXPECT_EQ(game.textOf(each.price) == "0", each.isFree) << each.price;
  }
}

TEST_F(LotteryTest, TheBestPrizesComeFirst) {
  enterRich();
  Things prizes = {{vmsg::THING_ITEM, 341, 1},      {vmsg::THING_WEAPON, 210, 1},
                   {vmsg::THING_ITEM, 101, 1},      {vmsg::THING_COIN, 0, 1},
                   {vmsg::THING_FRAGMENT, 2012, 1}, {vmsg::THING_WEAPON, 710, 1}};
  // The list starts out of order, and the sorted result is compared by the glow of each prize; two
  // of the six have none.
  std::ranges::sort(prizes, cmpElmtFunc);
  std::vector<std::string> glows;
  for (const Thing& prize : prizes) glows.push_back(glowOf(prize));
  EXPECT_THAT(glows, ElementsAre("d_gold", "d_blue", "", "", "x_purple", "x_blue"));
}

// The soul cards show themselves when a layer opens and stay locked until that show is over. The
// tests therefore run kShow before they turn a card, or tap earlier on purpose to prove the lock.
class SoulCardsTest : public ShowTest {
protected:
  static constexpr double kShow = 4.6;

  static std::string card(int number) { return "card_" + std::to_string(number); }
  // The cast is unchecked, so the card must be on the screen.
  bool isOpen(int number) { return static_cast<CQianghunCard*>(game.find(card(number)))->isOpen(); }

  void openTwoLayers() {
    enterRich([](Role& role) {
      for (int i = 0; i < 2; ++i) role.mutable_daily()->add_soul_layers();
    });
    open(ENTRY_SOUL_CARDS);
  }
};

TEST_F(SoulCardsTest, ThreeTurnsAreFreeAndTheKeyOpensTheNextLayer) {
  enterRich();
  EXPECT_TRUE(isMarked(ENTRY_SOUL_CARDS));
  open(ENTRY_SOUL_CARDS);
  game.tap(card(0));  // locked during the show
  film("souls_show", 9, 0.5);
  EXPECT_EQ(timesSent(vmsg::CMD_WEAPON_SOUL_FLOP), 0);
  // The next layer stays shut until a key is found.
  EXPECT_FALSE(isUsable("right_flip_btn"));

  int keys = 0;
  for (int i = 0; i < 9; ++i) {
    game.tap(card(i));
    // Cards 0 to 2 are free; from the fourth on, the player is asked before he pays.
    EXPECT_EQ(game.has("yes_btn"), i >= 3);
    if (i >= 3) game.tap("yes_btn");
    settle();
    game.run(0.6);
    if (i == 3) game.savePicture("souls_midway.png");
    // The same button name serves two questions. Once the payment is answered, a yes_btn that is
    // still there belongs to the key.
    if (!game.has("yes_btn")) continue;
    ++keys;
    game.savePicture("souls_key.png");
    game.tap("yes_btn");
  }
  EXPECT_EQ(keys, 1);
  // Six paid turns at 10 each, less the 2 won, leave him 58 short.
  EXPECT_EQ(user().gold, kGold - 6 * 10 + 2);  // one card holds gold
  EXPECT_FALSE(isMarked(ENTRY_SOUL_CARDS));

  tapAndSettle("right_flip_btn");
  // The new layer has three free turns of its own.
  EXPECT_EQ(game.textOf("time_txt"), "3/3");
  tapAndSettle("level_bg_0");
  EXPECT_TRUE(isOpen(8));
  // Waits to see that the cards turned on a finished layer stay open when he comes back.
  game.run(3);
  EXPECT_TRUE(isOpen(8));
  game.savePicture("souls_all.png");
}

TEST_F(SoulCardsTest, EachDeeperLayerShowsItsCards) {
  enterRich([](Role& role) {
    for (int i = 0; i < 4; ++i) role.mutable_daily()->add_soul_layers();
  });
  open(ENTRY_SOUL_CARDS);
  for (const std::string layer : {"2", "3", "4"}) {
    game.tap("right_flip_btn");
    tapAndSettle("yes_btn");
    game.run(1.4);
    EXPECT_TRUE(isOpen(0)) << layer;
    game.savePicture("souls_layer_" + layer + ".png");
    game.run(kShow);
  }
  EXPECT_FALSE(isUsable("right_flip_btn"));
}

TEST_F(SoulCardsTest, AnotherLayerBeginsItsOwnShow) {
  openTwoLayers();
  game.run(1);
  game.tap("level_bg_1");
  tapAndSettle("yes_btn");
  game.run(1.4);
  EXPECT_TRUE(isOpen(0));
  // The second show is now about 3.2 seconds old and lasts 4.6. If the end of the first show
  // unlocked the cards, the tap below would send a turn.
  game.run(1.8);  // where the first show would have ended
  tapAndSettle(card(4));
  EXPECT_EQ(timesSent(vmsg::CMD_WEAPON_SOUL_FLOP), 0);
}

TEST_F(SoulCardsTest, TheCardsWorkAgainAfterAMishap) {
  openTwoLayers();
  game.tap("right_flip_btn");
  tapAndSettle("yes_btn");
  game.run(kShow);

  the<CQianghunControl>().doFlopRsp(the<CQianghunControl>().getInfo());  // names no card
  changeRole([](Role& role) { role.clear_daily(); });                    // midnight
  // Announced before the tap that causes it, because the client complains as soon as the refusal
  // arrives.
  expectComplaint("refused: 100108");
  game.tap(card(0));
  waitForRefusal(vmsg::CMD_WEAPON_SOUL_FLOP);
  game.tap("yes_btn");
  settle();
  game.run(kShow);

  game.tap(card(1));
  // The refused turn and this one. If the refusal had left the cards locked, the second would be
  // missing.
  EXPECT_EQ(timesSent(vmsg::CMD_WEAPON_SOUL_FLOP), 2);
  // Cuts the link while the answer to card 1 may be under way; card 2 must still open after the
  // reconnect.
  cutLink();
  reconnect();
  game.run(10 + kShow);
  tapAndSettle(card(2));
  EXPECT_TRUE(isOpen(2));
}

}  // namespace
