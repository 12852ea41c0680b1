// The sign-in and the activities, by taps.
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/bag/BagControl.h"
#include "tests/shops/ShopsTest.h"

namespace {

using testing::HasSubstr;

class GiftsTest : public ShopsTest {
protected:
  // The days are set before the game is entered, so the calendar opens with them signed and the
  // next one due.
  void enterCalendar(uint32_t signedDays) {
    enterOpenCity([=](server::Role& role) {
      role.mutable_player()->mutable_dailyreginfo()->set_regcnt(signedDays);
    });
    openEntry(ENTRY_SIGN_IN);
    game.run(0.5);
  }
  // Days count from 1 and the rows of the list from 0.
  eng::ui::Widget& buttonOfDay(size_t day) {
    return *shown<eng::ui::ListView>("table").item(day - 1)->find("sign_btn");
  }
  // Moving the clock alone changes nothing on screen: the game has to run a little to notice the
  // new day, and then to finish what it asks for.
  void sleepOneNight() {
    advance(kDay);
    game.run(1.5);
    settle();
  }
};

// Three days are signed, so today is the fourth. It is signed through the calendar's own button,
// and the fifth, a night later, through the list; both ways must send the same command.
TEST_F(GiftsTest, ADayIsSignedInTheCalendarOrInTheList) {
  enterCalendar(3);
  game.savePicture("sign_in.png");
  game.tap("today_sign_in");
  waitForReply(vmsg::CMD_PLAYER_SIGN_IN);
  EXPECT_EQ(the<BagControl>().getItemCnt(301), 1u);
  EXPECT_FALSE(game.has("today_sign_in") || game.has("day_txt_3"));
  EXPECT_TRUE(game.has("day_txt_4"));
  // Day 4 is done and day 5 not yet due, so neither button may be of use.
  EXPECT_FALSE(buttonOfDay(4).isTouchEnabled() || buttonOfDay(5).isVisible());

  sleepOneNight();
  game.tap(buttonOfDay(5));
  waitForReply(vmsg::CMD_PLAYER_SIGN_IN);
  EXPECT_EQ(user().dailyRegInfo.regcnt(), 5u);
}

TEST_F(GiftsTest, AFullCalendarBeginsAgain) {
  // The calendar has 25 days: this signs the last one, and after a night the count starts over
  // with day 1.
  enterCalendar(24);
  game.tap(buttonOfDay(25));
  waitForReply(vmsg::CMD_PLAYER_SIGN_IN);
  game.savePicture("sign_in_full.png");
  sleepOneNight();
  EXPECT_TRUE(game.has("day_txt_24"));
  game.tap(buttonOfDay(1));
  waitForReply(vmsg::CMD_PLAYER_SIGN_IN);
}

TEST_F(GiftsTest, ACodeOfAnyLengthIsAnswered) {
  enterOpenCity();
  visit(ENTRY_ACTIVITIES, vmsg::CMD_COUPON_QUERY_PACKAGES);
  tapAndLook("get_btn");
  game.tap("input_txt");
  // Far longer than a real code. It must still travel to the server and come back as a refusal.
  game.type(std::string(9000, 'x'));
  game.tap("sure_btn");
  waitForRefusal(vmsg::CMD_COUPON_CLAIM);
}

TEST_F(GiftsTest, ACodeIsTypedWithBlanksAndAnEmptyOneIsNotSent) {
  enterOpenCity();
  visit(ENTRY_ACTIVITIES, vmsg::CMD_COUPON_QUERY_PACKAGES);
  game.savePicture("act_code_page.png");
  tapAndLook("get_btn");
  game.tap("sure_btn");
  EXPECT_TRUE(game.waitFor([this] { return game.has("tip_txt"); }, 1));
  game.savePicture("act_code.png");
  // Long enough for the tip to have vanished by itself.
  game.run(3.1);
  EXPECT_FALSE(game.has("tip_txt"));

  const uint32_t bolts = the<BagControl>().getItemCnt(201);
  game.tap("input_txt");
  // The blanks must not count: the code is accepted as if typed without them.
  game.type(" wel come");
  game.tap("sure_btn");
  waitForReply(vmsg::CMD_COUPON_CLAIM);
  // Just one claim went out in the whole test, so the earlier tap on the empty field sent none.
  EXPECT_EQ(timesSent(vmsg::CMD_COUPON_CLAIM), 1);
  EXPECT_EQ(the<BagControl>().getItemCnt(201), bolts + 5);
  EXPECT_THAT(game.textOf("CommonDialog/desc_txt"), HasSubstr("accepted"));
}

TEST_F(GiftsTest, TheFestivalsGiftIsShownOnceItIsGiven) {
  enterOpenCity();
  visit(ENTRY_ACTIVITIES, vmsg::CMD_COUPON_QUERY_PACKAGES);
  tapAndLook("act_3");
  game.savePicture("act_gift.png");
  const uint32_t gold = user().gold;
  game.tap("greeting_btn");
  waitForReply(vmsg::CMD_COUPON_CLAIM_SPRING_PACKAGE);
  settle();
  // Gives the gift's scene time to play before the picture is taken and its button tapped.
  game.run(3);
  game.savePicture("act_new_year.png");
  EXPECT_EQ(user().gold, gold + 88);
  game.tap("ok_btn");
  settle();
  EXPECT_TRUE(game.has("claimed_img"));
  EXPECT_FALSE(game.has("greeting_btn"));

  game.tap("CActPanel/close_btn");
  visit(ENTRY_ACTIVITIES, vmsg::CMD_COUPON_QUERY_PACKAGES);
  EXPECT_TRUE(game.has("content_txt")) << "the first tab again";
}

TEST_F(GiftsTest, EnvelopesAndStoredStaminaFollowTheDays) {
  enterOpenCity();
  // More than a full day, so at least one midnight is crossed whatever the hour at the start.
  advance(25 * kHour);
  visit(ENTRY_ACTIVITIES, vmsg::CMD_COUPON_QUERY_PACKAGES);
  tapAndLook("act_4");
  game.tap("cell_1");
  waitForReply(vmsg::CMD_COUPON_CLAIM_SPRING_PACKAGE);
  settle();
  game.run(3);
  game.savePicture("act_envelopes.png");
  EXPECT_TRUE(game.find("cell_0")->isTouchEnabled());
  EXPECT_FALSE(game.find("cell_1")->isTouchEnabled() || game.find("cell_2")->isTouchEnabled());

  tapAndLook("act_5");
  game.savePicture("act_stamina.png");
  // RulesTest shows that at most 500 can be stored. Half of that is 250, which together with 100
  // in hand makes the 350 expected after the claim.
  EXPECT_EQ(shown<eng::ui::LoadingBar>("progress_bar").percent(), 50);
  game.tap("get_manual_btn");
  waitForReply(vmsg::CMD_PLAYER_CLAIM_STORED_MANUAL);
  settle();
  EXPECT_EQ(user().manual, 350);
  EXPECT_FALSE(game.find("get_manual_btn")->isTouchEnabled() || BasePanel::getIsInLoading());
}

}  // namespace
