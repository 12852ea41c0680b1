// Requests and replies between the features and the server.

#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/basic/net/Backlog.h"
#include "Classes/basic/net/QBaseProxy.h"
#include "Classes/basic/panel/CLoadingLayer.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/dailyact/DailyActControl.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/frag/FragControl.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/rules/Errors.h"
#include "tests/kit/Stage.h"
#include "tests/kit/Wait.h"
#include "tests/net/Peer.h"

using testing::Contains;
using testing::ContainsRegex;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

constexpr char kWelcome[] = R"({"code":0,"loginInfo":{"uid":"12","token":"t1"}})";

// Shared by the whole program, since the handlers below are plain functions without an object. The
// fixture empties it before each test.
std::vector<std::string> heard;

void onRemoved(uint64_t uin) { heard.push_back("removed " + std::to_string(uin)); }
void onAsked(uint64_t uin) { heard.push_back("asked " + std::to_string(uin)); }
void onStored() { heard.push_back("stored"); }

// A whole feature proxy.
class SmallProxy : public QBaseProxy {
public:
  SmallProxy() {
    // Two replies use the same part, friendrespond, and differ in the field they carry; the last
    // one is known by its command alone and carries nothing.
    listen({
        REPLY(vmsg::CMD_FRIEND_DELETE, friendrespond, frienddelrsp, onRemoved),
        REPLY(vmsg::CMD_FRIEND_ADD, friendrespond, addrequinrsp, onAsked),
        REPLY_HEADER(vmsg::CMD_FRIEND_CLEAR_BLACK, onStored),
    });
  }
  void sendDel(uint64_t uin) {
    // The value is set after request() has returned, so the request can go out only once the whole
    // statement is done. A request without values needs just the call, as in sendQuery().
    request(vmsg::CMD_FRIEND_DELETE)->mutable_friendrequest()->set_frienddelrqst(uin);
  }
  void sendAdd(const std::string& name) {
    request(vmsg::CMD_FRIEND_ADD)->mutable_friendrequest()->set_friendaddrqst(name);
  }
  void sendQuery() { request(vmsg::CMD_FRIEND_QUERY); }
  void fault(const vmsg::CSCommonErrMsg& error) override {
    heard.push_back("refused " + std::to_string(error.errorcode()));
  }
};

// Joins the real network manager to a Peer on the same thread. Whatever the client sends can be
// read from the peer at once; whatever the peer sends is handled only when receive() or a frame of
// the game lets the client read.
class Proxies : public Stage {
protected:
  Proxies() {
    heard.clear();
    the<LoginObj>().setCurSvrInfo({.zoneID = 3, .name = "Test", .ip = "127.0.0.1", .status = "1"});
    // The peer has been listening since it was constructed, so the connection succeeds before
    // accept() is called.
    the<QNetMgr>().InitNetConnection("127.0.0.1", peer.port());
    peer.accept();
  }
  // Everything that the peer has sent so far.
  void receive() {
    constexpr uint32_t kNobodyListens = 9999;
    peer.reply(kNobodyListens);
    const std::string last = "[trace]recv cmd " + std::to_string(kNobodyListens);
    // The log may still hold marks from earlier calls, so only a new one counts. A link that was
    // closed meanwhile also ends the wait, since no mark would come any more.
    const auto before = std::ranges::count(game.log(), last);
    const auto isOver = [&] {
      return std::ranges::count(game.log(), last) > before || !the<QNetMgr>().IsConnect();
    };
    kit::waitUntil("what the peer has sent", [&] {
      if (!isOver()) the<QNetMgr>().DoRecv();
      return isOver();
    });
  }
  std::string dialog() const { return the<CommonDialog>().isOpen() ? game.textOf("desc_txt") : ""; }

  Peer peer;
  SmallProxy proxy;
};

TEST_F(Proxies, ARequestCarriesItsValuesAndItsSender) {
  the<UserObj>().setUin(0x80000007);  // a zone with the top bit set
  proxy.sendDel(42);
  proxy.sendQuery();
  const auto first = peer.receiveRequest();
  EXPECT_EQ(first.friendrequest().frienddelrqst(), 42u);
  EXPECT_EQ(first.msg_head().msgid(), vmsg::CMD_FRIEND_DELETE);
  // The uin is widened to 64 bits with its sign, so a set top bit fills the upper half.
  EXPECT_EQ(first.msg_head().uid(), 0xFFFFFFFF80000007u);
  EXPECT_EQ(first.msg_head().appid(), 20u);
  EXPECT_EQ(first.msg_head().routeid(), 3u);
  const auto second = peer.receiveRequest();
  EXPECT_FALSE(second.has_friendrequest());
  EXPECT_EQ(second.msg_head().seq(), first.msg_head().seq() + 1);
}

TEST_F(Proxies, TheSequenceFollowsTheLogin) {
  LoginProxy& login = the<LoginControl>().getProxy();
  // The role list, the role login and the quick login go out with 0 and start the count anew. The
  // heartbeat bears the current number without using it up, so the query after it has 1 as well.
  // After a quick login the first request has 0 once more.
  const struct {
    std::function<void()> send;
    uint32_t sequence;
  } steps[] = {
      {[&] { login.sendLoginRqst("{}"); }, 1},
      {[&] { login.sendQueryRoleListRqst(); }, 0},
      {[&] { proxy.sendQuery(); }, 1},
      {[&] { login.sendRoleLoginRqst(7); }, 0},
      {[&] { login.sendHeartBeatRqst(); }, 1},
      {[&] { proxy.sendQuery(); }, 1},
      {[&] { login.sendQuickLoginRqst(false); }, 0},
      {[&] { proxy.sendQuery(); }, 0},
      {[&] { proxy.sendQuery(); }, 1},
  };
  for (const auto& step : steps) {
    step.send();
    const vmsg::MsgHead head = peer.receiveRequest().msg_head();
    EXPECT_EQ(head.seq(), step.sequence) << "command " << head.msgid();
  }
}

TEST_F(Proxies, OnlyWhoMayEnterIsAskedForARole) {
  the<LoginControl>();  // listens from now on
  // The server is closed, so only ids on the list get in. They are compared whole: 12 is not found
  // in "123,345". An answer without a proper uid and token, even one with code 0, lets nobody in
  // either.
  const struct {
    std::string whitelist;
    std::string answer;
    bool isIn;
  } cases[] = {
      {"12,345", kWelcome, true},
      {"123,12", kWelcome, true},
      {"123,345", kWelcome, false},
      {"", kWelcome, false},
      {"12", R"({"code":7})", false},
      {"12", R"({"code":0})", false},
      {"12", R"({"code":0,"loginInfo":[{"uid":"12","token":"t1"}]})", false},
      {"12", R"({"code":0,"loginInfo":{"uid":12,"token":"t1"}})", false},
      {"12", "[]", false},
      {"12", "{", false},
  };
  const std::string asked = "[trace]send cmd " + std::to_string(vmsg::CMD_PLAYER_QUERY_ROLES);
  for (const auto& c : cases) {
    the<LoginObj>().setDirSvrInfo(
        {.notification = "Closed", .isStop = true, .whitelist = c.whitelist});
    vmsg::VLogicSvr2CliMsg message;
    message.mutable_msg_head()->mutable_loginrsp()->set_logininfo(c.answer);
    peer.reply(vmsg::CMD_LOGIN, message);
    // The count below is per case, so requests logged in the case before must go.
    game.forget();
    // Somebody admitted goes on waiting, now for his roles. Otherwise the waiting sign has to go
    // away, as it would cover the message.
    BasePanel::showLoading();
    receive();
    EXPECT_EQ(BasePanel::getIsInLoading(), c.isIn) << c.answer;  // else nobody could read why
    EXPECT_EQ(std::ranges::count(game.log(), asked), c.isIn) << c.whitelist << " " << c.answer;
  }
}

TEST_F(Proxies, RepliesFindTheirHandlers) {
  vmsg::VLogicSvr2CliMsg removed;
  removed.mutable_friendrespond()->set_frienddelrsp(42);
  peer.reply(vmsg::CMD_FRIEND_DELETE, removed);
  vmsg::VLogicSvr2CliMsg asked;
  asked.mutable_friendrespond()->set_addrequinrsp(7);
  peer.reply(vmsg::CMD_FRIEND_DELETE, asked);  // told apart by what it carries
  peer.reply(vmsg::CMD_FRIEND_CLEAR_BLACK);
  peer.reply(vmsg::CMD_FRIEND_DELETE);  // carries nothing
  peer.reply(vmsg::CMD_SCENE_LEAVE);    // nobody listens
  receive();
  // The two replies without content or listener leave no trace here; they must not reach a handler
  // with an empty value.
  EXPECT_THAT(heard, ElementsAre("removed 42", "asked 7", "stored"));
  EXPECT_THAT(game.log(), Contains(HasSubstr("not find cmd 604's function")));
}

TEST_F(Proxies, ErrorsReachTheProxyAndThePlayer) {
  peer.refuse(vmsg::CMD_FRIEND_DELETE, 999999);
  receive();
  game.step(2);
  EXPECT_THAT(heard, ElementsAre("refused 999999"));
  EXPECT_EQ(dialog(), "msg=1401\nErrorCode == 999999\nSmallProxy");
  // Closed so that the next check cannot find this dialog again. An error for a command without a
  // listener opens none.
  the<CommonDialog>().close();

  peer.refuse(vmsg::CMD_SCENE_LEAVE, 999999);  // nobody listens
  receive();
  game.run(1);
  EXPECT_EQ(dialog(), "");
}

// The value is there as well, but the error wins: only fault() is called, and the waiting ends all
// the same.
TEST_F(Proxies, AReplyWithAnErrorIsARefusal) {
  vmsg::VLogicSvr2CliMsg reply;
  reply.mutable_friendrespond()->set_frienddelrsp(42);
  reply.mutable_errmsg()->set_rqstcmdid(vmsg::CMD_FRIEND_DELETE);
  reply.mutable_errmsg()->set_errorcode(7);
  peer.reply(vmsg::CMD_FRIEND_DELETE, reply);
  BasePanel::showLoading();
  receive();
  EXPECT_THAT(heard, ElementsAre("refused 7"));
  EXPECT_FALSE(CLoadingLayer::ofPanels().get().onStage());
}

// Here both halves of the reply count, unlike in other replies with an error: the login is taken
// over, and the missing role leads to the screen where one is created.
TEST_F(Proxies, AWelcomeMayAlsoTellThatThereIsNoRole) {
  CCfgLoader().LoadAllCfg();
  the<LoginControl>();
  vmsg::VLogicSvr2CliMsg reply;
  reply.mutable_msg_head()->mutable_loginrsp()->set_logininfo(kWelcome);
  reply.mutable_errmsg()->set_rqstcmdid(vmsg::CMD_LOGIN);
  reply.mutable_errmsg()->set_errorcode(rules::kErrorNoRole);
  peer.reply(vmsg::CMD_LOGIN, reply);
  receive();
  EXPECT_EQ(the<UserObj>().info.uid, "12");
  EXPECT_TRUE(game.has("create_btn"));
}

// Other servers send less than ours, or under another command.
TEST_F(Proxies, TheBagsAreAsTheServerTells) {
  vmsg::VLogicSvr2CliMsg bag;
  bag.mutable_bagrespond()->mutable_baginfo_notify()->mutable_baginfo()->set_capacity(5);
  // Controls are made on first use and listen from then on, so this one must exist before the
  // reply arrives.
  the<BagControl>();
  peer.reply(vmsg::CMD_BAG_FULL_NOTIFY, bag);

  vmsg::CSDebrisBagInfo fragments;
  vmsg::CSDebrisInfo& kind = *fragments.add_debrisinfos();
  kind.set_debriscfgid(1001);
  kind.set_debriscnt(3);
  // Starts with three fragments, to show that a reply without a bag empties it instead of being
  // passed over.
  the<FragControl>().setDebrisBagInfo(fragments);
  peer.reply(vmsg::CMD_FRAGMENT_QUERY_BAG);  // there are none
  receive();
  EXPECT_EQ(the<BagControl>().getEmptyCellCnt(), 5);
  EXPECT_EQ(the<FragControl>().getNumByCfgID(1001), 0u);
}

// Nobody has asked to resume here, so the refusal belongs to an earlier attempt. The link must
// stay open and usable for the game that now runs on it.
TEST_F(Proxies, ALateRefusalToResumeEndsNoOtherGame) {
  the<LoginControl>();
  peer.refuse(vmsg::CMD_PLAYER_QUICK_LOGIN, 100004);
  receive();
  game.run(1);
  ASSERT_TRUE(the<QNetMgr>().IsConnect());
  proxy.sendDel(42);
  EXPECT_EQ(peer.receiveRequest().friendrequest().frienddelrqst(), 42u);
}

TEST_F(Proxies, AReplyThatCannotBeReadIsToldAndTheNextOneCounts) {
  BasePanel::showLoading();
  peer.sendFrame("\x0A\x03\x08\xF9\x0A");  // a header with nothing but the command 1401
  vmsg::VLogicSvr2CliMsg removed;
  removed.mutable_friendrespond()->set_frienddelrsp(1);
  peer.reply(vmsg::CMD_FRIEND_DELETE, removed);
  receive();
  game.step(2);
  EXPECT_EQ(dialog(), "parse fail! cmd = 1401");
  // The code 0 means that no reason came from the server. The broken frame must not shift the
  // reading of the next one.
  EXPECT_THAT(heard, ElementsAre("refused 0", "removed 1")) << "who waits for it must hear";
  EXPECT_FALSE(CLoadingLayer::ofPanels().get().onStage());
}

TEST_F(Proxies, ATooLongRequestIsNotSentAndNobodyWaitsForIt) {
  proxy.sendAdd(std::string(8190, '1'));
  // Shown after the failed send, as a feature may do. The refusal therefore has to come in a later
  // frame, or it would be over before the waiting had begun.
  BasePanel::showLoading();
  EXPECT_THAT(game.log(), Contains(HasSubstr("fail to encode message 1400")));
  proxy.sendQuery();
  // The query is the first thing the peer gets, so no byte of the long request has gone out.
  EXPECT_EQ(peer.receiveRequest().msg_head().msgid(), vmsg::CMD_FRIEND_QUERY);
  game.step(2);
  EXPECT_THAT(heard, ElementsAre("refused 0"));
  EXPECT_FALSE(BasePanel::getIsInLoading());
}

// Repeated it also bears the key of its login.
TEST_F(Proxies, TheLongestRequestCanBeRepeated) {
  // The largest key takes the most bytes when written as a varint, which makes this the worst case
  // for the length.
  the<UserObj>().setQuickLoginKey(UINT64_MAX);
  // While it holds, requests are kept for later; only their length is checked at once.
  the<Backlog>().hold();
  const auto isRefused = [this](size_t length) {
    game.forget();
    the<LoginControl>().getProxy().sendSetSettingParamRqst(std::string(length, '1'));
    return std::ranges::count(game.log(), "[error]fail to encode message 530!") > 0;
  };
  // Goes down from a length that is too long to the longest that is accepted. The limit must
  // already leave room for the key, because repeat() below adds it and the request still has to
  // fit.
  size_t length = 8190;
  while (isRefused(length)) --length;
  the<Backlog>().repeat(true);
  EXPECT_EQ(peer.receiveRequest().playerrequest().setsettingparam_rqst().settingparam().size(),
            length);
}

// Another one would sell twice.
TEST_F(Proxies, OnlyAServerThatRemembersIsToldEverythingAgain) {
  CFightProxy& fights = the<CFightControl>().getFightProxy();
  // A server that does not remember might carry out a request a second time. So the deletion is
  // left out for it, while the query and the end of the fight are repeated in their old order.
  const struct {
    bool remembers;
    std::vector<uint32_t> repeated;
  } cases[] = {
      {true, {vmsg::CMD_FRIEND_DELETE, vmsg::CMD_FRIEND_QUERY, vmsg::CMD_WAR_MAP_END_ELITE}},
      {false, {vmsg::CMD_FRIEND_QUERY, vmsg::CMD_WAR_MAP_END_ELITE}}};
  for (const auto& c : cases) {
    the<Backlog>().hold();
    proxy.sendDel(42);
    proxy.sendQuery();
    fights.sendEndEliteWarMapRqst(1, 0, 3);
    the<Backlog>().repeat(c.remembers);
    for (const uint32_t command : c.repeated)
      EXPECT_EQ(peer.receiveRequest().msg_head().msgid(), command) << c.remembers;
    // Nobody answers the repeated requests here, so they are dropped by hand before the next case.
    the<Backlog>().clear();
  }
}

TEST_F(Proxies, WhatIsNotToldAgainIsRefused) {
  the<UserGoldControl>().startBuy({.productID = "2"});
  // One purchase serves both rounds, so the order counts: the first must leave it open for the
  // second, where the order is not repeated and the refusal ends the payment.
  for (const bool remembers : {true, false}) {
    the<Backlog>().hold();
    the<Backlog>().repeat(remembers);
    EXPECT_EQ(the<UserGoldControl>().isPaying(), remembers);  // else he could never buy again
  }
}

// Connecting holds the game up, for ten seconds when the server is silent.
TEST_F(Proxies, WhoeverConnectsAgainSeesFirstThatHeWaits) {
  CCfgLoader().LoadAllCfg();
  // Makes him a player who is in the game, whom a lost link leads to the question whether to
  // connect again.
  the<UserObj>().setUin(7);
  the<GameInf>().DoConnectionClose();
  game.step();
  // The fixture has connected before, and its line in the log would pass for the new attempt.
  game.forget();
  game.tap("yes_btn");
  std::string seen;
  const auto isConnecting = [&] {
    const bool begins = std::ranges::any_of(game.log(), [](const std::string& line) {
      return line.starts_with("[trace]QNetMgr::InitNetConnection");
    });
    // Keeps the last picture from before the connection begins, since nothing can be drawn while
    // it holds the game up. Once it has begun, the picture is no longer replaced.
    if (!begins) seen = game.dump();
    return begins;
  };
  ASSERT_TRUE(game.waitFor(isConnecting, 5));
  EXPECT_THAT(seen, ContainsRegex("[0-9] .loading_ui/loading_tip.png"));  // and not "hidden"
}

TEST_F(Proxies, WhoeverMayNotComeBackReadsAWordAlsoForAnUnknownReason) {
  CCfgLoader().LoadAllCfg();
  the<LoginControl>();
  the<UserObj>().setUin(7);
  the<GameInf>().DoConnectionClose();
  game.tap("yes_btn");
  peer.refuse(vmsg::CMD_PLAYER_QUICK_LOGIN, 999999);
  receive();
  // The code 999999 has no text of its own, so a general sentence takes its place instead of an
  // empty one.
  EXPECT_EQ(the<LoginObj>().takeFarewell(), "No connection to the server.");
}

// News may come under its own command meanwhile.
TEST_F(Proxies, ADeedIsOverWhenItOrALaterHeartbeatIsAnswered) {
  const struct {
    uint32_t command;
    vmsg::MsgHead::MSG_TYPE type;
    bool isOver;
  } cases[] = {{vmsg::CMD_GOLD_BUY_STORE, vmsg::MsgHead::MSG_TYPE_NOTIFY, false},
               {vmsg::CMD_GOLD_BUY_STORE, vmsg::MsgHead::MSG_TYPE_REQUEST, true},
               {vmsg::CMD_HEARTBEAT, vmsg::MsgHead::MSG_TYPE_NOTIFY, true}};
  for (const auto& c : cases) {
    Request(vmsg::CMD_GOLD_BUY_STORE, {.uin = 7});
    // Sent after the purchase on purpose: an earlier heartbeat would say nothing about it.
    the<LoginControl>().getProxy().sendHeartBeatRqst();
    vmsg::VLogicSvr2CliMsg reply;
    reply.mutable_msg_head()->set_msgtype(c.type);
    peer.reply(c.command, reply);
    receive();
    EXPECT_EQ(BasePanel::getIsInLoading(), !c.isOver)
        << vmsg::CS_CMD_ID_Name(c.command) << " " << c.type;
    // In the first case the purchase is still open and would keep the next one waiting.
    the<Backlog>().clear();
  }
}

// The channel may still be taking the money.
TEST_F(Proxies, OtherRefusalsEndNoPayment) {
  the<UserGoldControl>().startBuy({.productID = "2"});
  // Both concern buying or the shop, but not the order that is under way. Only a refusal of
  // CMD_GOLD_BUY_STORE ends that.
  for (const uint32_t command :
       {vmsg::CMD_GOLD_QUERY_STORE_ITEM, vmsg::CMD_PLAYER_BUY_BLACK_MARKET}) {
    peer.refuse(command, 1);
    receive();
    EXPECT_TRUE(the<UserGoldControl>().isPaying()) << vmsg::CS_CMD_ID_Name(command);
  }
  peer.refuse(vmsg::CMD_GOLD_BUY_STORE, 1);
  receive();
  EXPECT_FALSE(the<UserGoldControl>().isPaying());
}

// Nobody has closed it, and the player buys nothing.
TEST_F(Proxies, ADeadLinkIsToldAlsoToWhoeverOnlyAsks) {
  CCfgLoader().LoadAllCfg();
  the<UserObj>().setUin(7);
  proxy.sendQuery();
  // The peer neither answers nor hangs up, so only the lack of an answer can give the dead link
  // away. Half a minute and a little more has to be enough.
  game.run(35);
  EXPECT_EQ(dialog(), TextStr(1107));
}

TEST_F(Proxies, TheFirstListenerStaysUnlessItIsReplaced) {
  {
    // Registers for the same three commands as the fixture's proxy, which keeps them. Only the
    // call with true takes one over, and when this proxy goes at the end of the block, that
    // command is left without a listener.
    SmallProxy second;
    the<QNetMgr>().RegCmdListener(vmsg::CMD_FRIEND_CLEAR_BLACK, second, true);
  }
  vmsg::VLogicSvr2CliMsg removed;
  removed.mutable_friendrespond()->set_frienddelrsp(1);
  peer.reply(vmsg::CMD_FRIEND_DELETE, removed);
  peer.reply(vmsg::CMD_FRIEND_CLEAR_BLACK);
  receive();
  EXPECT_THAT(heard, ElementsAre("removed 1")) << "the second took one command over, and is gone";
}

TEST_F(Proxies, NoticesFillTheirPlaces) {
  CCfgLoader().LoadAllCfg();
  the<DailyActControl>();
  // Each parameter goes into the first {param} still in the text, even one that a parameter has
  // brought in: "{param}" is put in first, then "Max" replaces it, and the second place stays
  // open. Surplus parameters are ignored. With id 0 the first parameter is the text itself and is
  // shown as it is.
  const struct {
    uint32_t id;
    std::vector<std::string> parameters;
    std::string shown;
  } cases[] = {
      {3, {"Max", "Dawn", "nobody"}, "Max has created the guild Dawn."},
      {3, {"Max"}, "Max has created the guild {param}."},
      {3, {"{param}", "Max"}, "Max has created the guild {param}."},
      {0, {"Welcome, {param}", "Max"}, "Welcome, {param}"},
  };
  for (const auto& c : cases) {
    vmsg::VLogicSvr2CliMsg message;
    auto& notify = *message.mutable_servernotifyrespond()->mutable_servernotify();
    notify.set_notifyid(c.id);
    for (const std::string& text : c.parameters) notify.add_notifystr(text);
    enter(eng::make<EmptyScene>());  // without the notices of before
    peer.reply(vmsg::CMD_SERVER_NOTIFY, message);
    receive();
    EXPECT_THAT(game.dump(), HasSubstr(c.shown));
  }

  // An id without a text is only logged, and a reply without any notice must not stop the client
  // either.
  vmsg::VLogicSvr2CliMsg unknown;
  unknown.mutable_servernotifyrespond()->mutable_servernotify()->set_notifyid(987654);
  peer.reply(vmsg::CMD_SERVER_NOTIFY, unknown);
  peer.reply(vmsg::CMD_SERVER_NOTIFY);
  receive();
  EXPECT_THAT(game.log(), Contains(HasSubstr("doSvrNotify, fail to get cfg,notify id 987654")));
}

}  // namespace
