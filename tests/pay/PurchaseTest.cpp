// Things for real money.
#include "Classes/game/tips/CSweepCardShotPanel.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/platform/local/ChameleonChannelAPI.h"
#include "Classes/platform/local/LocalChannel.h"
#include "tests/player/PlayerTest.h"

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

// Buys sweep cards by tapping through the panel: once paid and delivered, once refused by the
// local channel, and once without any answer from it. Each test enters the game, opens the panel
// and waits for the store item reply before it taps the buy button. The outcome is read from the
// log, the dialog text, the stored role and the number of requests sent.
class PurchaseTest : public PlayerTest {};

TEST_F(PurchaseTest, SweepCardsAreOrderedPaidAndDelivered) {
  enterGame();
  the<TipControl>().getSweepCardShotPanel().open();
  waitForReply(vmsg::CMD_GOLD_QUERY_STORE_ITEM);
  game.savePicture("shop_sweep_cards.png");
  game.tap("CSweepCardShotPanel/charge_btn");
  settle();
  game.tap("VIPPanel/close_btn");
  game.tap("CSweepCardShotPanel/buy_btn");
  waitForReply(vmsg::CMD_GOLD_BUY_STORE);
  EXPECT_THAT(game.log(), Contains(HasSubstr("ChannelInfoCallback::onBuyCallback,code [0]")));
  EXPECT_THAT(game.log(), Not(Contains(HasSubstr("t1\""))));
  // The goods are announced by a message of their own, after the reply to the order.
  waitForReply(vmsg::CMD_BAG_CHANGED_NOTIFY);
}

TEST_F(PurchaseTest, WhatIsNotPaidForDoesNotCome) {
  enterGame();
  const std::string before = storedRole().SerializeAsString();
  the<TipControl>().getSweepCardShotPanel().open();
  waitForReply(vmsg::CMD_GOLD_QUERY_STORE_ITEM);
  localChannel().buyCode = 13;
  game.tap("CSweepCardShotPanel/buy_btn");
  waitForReply(vmsg::CMD_GOLD_BUY_STORE);
  EXPECT_THAT(game.textOf("CommonDialog/desc_txt"), HasSubstr("Nothing was charged"));
  // Comparing the whole serialized role catches a change in any stored field, not just in the
  // cards.
  EXPECT_EQ(storedRole().SerializeAsString(), before);
}

TEST_F(PurchaseTest, AServiceThatNeverAnswersIsToldOfAndCanBeTriedAgain) {
  enterGame();
  the<TipControl>().getSweepCardShotPanel().open();
  waitForReply(vmsg::CMD_GOLD_QUERY_STORE_ITEM);
  EXPECT_EQ(game.textOf("CSweepCardShotPanel/buy_btn"), "30 cards for $6");
  Chameleon::ChameleonChannelAPI::init(nullptr);
  for (int times = 1; times <= 2; ++times) {
    game.tap("CSweepCardShotPanel/buy_btn");
    game.run(11);
    // The second tap must send exactly one more request: the first failure may neither block it
    // nor cause a repeat by itself.
    EXPECT_EQ(timesSent(vmsg::CMD_GOLD_BUY_STORE), times);
    EXPECT_THAT(game.textOf("CommonDialog/desc_txt"), HasSubstr("doesn't answer"));
    game.savePicture("shop_no_answer.png");
    game.tap("CommonDialog/yes_btn");
  }
}
