// The account and payment service as players use it: in, shopping, out again.
#include <gmock/gmock.h>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/platform/ChannelInf.h"
#include "Classes/platform/ChannelInfoCallback.h"
#include "Classes/platform/local/LocalChannel.h"
#include "tests/kit/Stage.h"

using testing::Each;
using testing::HasSubstr;
using testing::Not;

namespace {

// Takes the player through login, logout, change of account and purchase against the local
// channel, whose codes and info each test sets before the call they should affect. The channel's
// answers arrive through ChannelInfoCallback in a later frame, so the tests step the game before
// they look. Results are read from log lines, the user's uid, the running scene and the dialog
// text.
class ChannelTest : public Stage {
protected:
  auto logged(const char* text) const {
    return std::ranges::count_if(
        game.log(), [&](const std::string& line) { return line.find(text) != line.npos; });
  }

  // The login button asks the service only while it has not let anybody in.
  bool isAccountKnown() {
    // Drops older lines, so that only a login caused by the next call is counted. A caller
    // therefore has to finish its own log checks first, and should expect a new login when the
    // account is not known.
    game.forget();
    ChannelInfoCallback::doGameLogin();
    return logged("ChannelInf::Login") == 0;
  }
};

TEST_F(ChannelTest, TheLoginIsAnsweredInALaterFrame) {
  ChannelInf::Login();
  EXPECT_EQ(logged("ChannelInfoCallback::onLogin"), 0);
  game.step();
  EXPECT_EQ(logged("onLogin, code=[0]"), 1);
  EXPECT_EQ(ChannelInfoCallback::getChannelName(), "local");
  EXPECT_TRUE(isAccountKnown());
}

TEST_F(ChannelTest, TakesWhateverTheLoginSays) {
  // Deeply nested and never closed: reading it must neither exhaust the stack nor change the
  // channel.
  const std::string nested(100'000, '[');
  // For "vk52" the channel name comes from "others" and the uid from "token", and values that are
  // not strings, such as [] and 5, leave them empty. Code 7 still brings a new channel but lets
  // nobody in, whereas 25 changes nothing. Broken JSON with code 0 keeps the old channel and uid,
  // yet the account counts as known.
  const struct {
    int code;
    std::string info;
    const char* channel;  // "before" when nothing new is known
    const char* uid;
    bool isStore, isKnown;
  } answers[] = {
      {0, R"({"channel":"apple"})", "apple", "me", false, true},
      {0, R"({"channel":"vk52","others":"pear","token":"s3cret"})", "pear", "s3cret", true, true},
      {0, R"({"channel":"vk52","others":[],"token":5})", "", "", true, true},
      {7, R"({"channel":"plum","token":"s3cret"})", "plum", "me", false, false},
      {25, R"({"channel":"plum"})", "before", "me", false, false},
      {0, R"({"channel":5})", "before", "me", false, true},
      {0, "[]", "before", "me", false, true},
      {0, "5", "before", "me", false, true},
      {0, R"({"channel":"s3cret)", "before", "me", false, true},
      {0, nested, "before", "me", false, true},
      {0, "", "before", "me", false, false},
  };
  for (const auto& answer : answers) {
    SCOPED_TRACE(answer.info.substr(0, 80));
    // Gives each row the same start, so "before" and "me" in the results mean that the answer left
    // them alone.
    ChannelInfoCallback::onLogin(0, R"({"channel":"before"})");
    the<UserObj>().info.uid = "me";
    game.forget();

    localChannel().loginCode = answer.code;
    localChannel().loginInfo = answer.info;
    ChannelInf::Login();
    game.step();
    EXPECT_EQ(ChannelInfoCallback::getChannelName(), answer.channel);
    EXPECT_EQ(the<UserObj>().info.uid, answer.uid);
    EXPECT_EQ(ChannelInfoCallback::m_bIsAnySdk, answer.isStore);
    // Has to precede isAccountKnown, which clears the log. No line may show the token, even when
    // the info was cut off in the middle.
    EXPECT_THAT(game.log(), Each(Not(HasSubstr("s3cret"))));
    EXPECT_EQ(isAccountKnown(), answer.isKnown);
  }
}

TEST_F(ChannelTest, TheLogoutLeadsBackToTheFirstScene) {
  localChannel().name = "lumotovi";
  ChannelInf::Login();
  game.step();
  // Set after the first login has gone through. With 0, a login asked for after the logout would
  // make the account known again.
  localChannel().loginCode = 25;  // which account is asked anew
  the<GameInf>().doSDKLogout();
  game.step();
  EXPECT_FALSE(isAccountKnown());
  game.run(3);
  EXPECT_EQ(BaseScene::running()->getSceneID(), 1u);
}

TEST_F(ChannelTest, AnotherAccountStartsOverWithItsOwnChannel) {
  localChannel().name = "lumotovi";  // where the title asks who has left for his account
  // There is no "channel" here; "others" alone supplies the channel name and "token" the uid.
  localChannel().loginInfo = R"({"others":"pear","token":"t2"})";
  ChannelInf::switchAccount(0);
  game.run(3);
  EXPECT_EQ(BaseScene::running()->getSceneID(), 1u);
  EXPECT_EQ(ChannelInfoCallback::getChannelName(), "pear");
  EXPECT_EQ(the<UserObj>().info.uid, "t2");
  EXPECT_FALSE(ChannelInfoCallback::isExitLumoTovi());
  EXPECT_TRUE(isAccountKnown());
}

TEST_F(ChannelTest, APurchaseIsOrderedAgainUntilItIsDecided) {
  ChannelInfoCallback::m_bIsAnySdk = true;  // no game server needed
  // An answer of 16 leaves the purchase undecided. The first startBuy orders once, the second adds
  // nothing while that order is pending, and the next frame brings the 16 and with it order number
  // two. Code 0 then settles it, so five more frames add no third order.
  localChannel().buyCode = 16;
  const BuyProductInfo product{.productID = "2", .realPayMoney = 600, .singlePrice = 600};
  the<UserGoldControl>().startBuy(product);
  EXPECT_EQ(logged("call sdk done. ret 0"), 1);
  the<UserGoldControl>().startBuy(product);  // a second tap, when the wait has given up
  EXPECT_EQ(logged("call sdk done. ret 0"), 1);
  game.step();
  EXPECT_EQ(logged("call sdk done. ret 0"), 2);
  localChannel().buyCode = 0;
  game.step(5);
  EXPECT_EQ(logged("call sdk done. ret 0"), 2);
  EXPECT_FALSE(the<CommonDialog>().isOpen());
}

TEST_F(ChannelTest, OnlyAWholeOrderIsPaid) {
  // An order needs both fields as strings in one complete object. A missing payInfo, a number as
  // orderId, an array around the object or a text that breaks off all keep it from being paid.
  const struct {
    const char* order;
    bool isPaid;
  } orders[] = {{R"({"orderId":"7","payInfo":"s3cret"})", true},
                {R"({"orderId":"7"})", false},
                {R"({"orderId":7,"payInfo":"s3cret"})", false},
                {R"([{"orderId":"7","payInfo":"s3cret"}])", false},
                {R"({"orderId":"7","payInfo":"s3cret)", false},
                {"", false}};
  for (const auto& order : orders) {
    SCOPED_TRACE(order.order);
    game.forget();
    vmsg::CSBuyRMBStoreRsp reply;
    reply.set_str(order.order);
    the<UserGoldControl>().onBuyRMBStoreRsp(reply);
    game.step();
    // The flag counts as 1 or 0 here, so a whole order must be answered exactly once and the
    // others not at all.
    EXPECT_EQ(logged("ChannelInfoCallback::onBuyCallback,code [0]"), order.isPaid);
    EXPECT_THAT(game.log(), Each(Not(HasSubstr("s3cret"))));
  }
}

TEST_F(ChannelTest, AFailedPurchaseSaysWhy) {
  const struct {
    int code;
    const char* text;
  } failures[] = {{13, "didn't go through"}, {11, "cancelled"}, {12, "cancelled"}};
  for (const auto& failure : failures) {
    localChannel().buyCode = failure.code;
    ChannelInf::Buy("order", "1", "Ann", "3", "60 gold", "2", "info", 1, 600);
    game.step(2);
    EXPECT_THAT(game.textOf("desc_txt"), HasSubstr(failure.text));
    // The codes 11 and 12 expect the same word, so a dialog left open by the first would let the
    // second pass unseen.
    the<CommonDialog>().close();
    game.run(1);
  }
}

}  // namespace
