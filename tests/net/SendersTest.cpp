// The requests that no screen sends yet: what each carries, and what follows from its answer.

#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/guild/GuildControl.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/mail/MailControl.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/game/rank/CRankControl.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/vip/VIPControl.h"
#include "tests/kit/Stage.h"
#include "tests/net/Peer.h"

using namespace vmsg;
using testing::Contains;
using testing::HasSubstr;

namespace {

using Sent = VCli2LogicSvrMsg;
using Answer = VLogicSvr2CliMsg;

// Runs a table of requests through the game's own control objects while a peer on the loopback
// address plays the server. For each row the loop sends, reads what reached the peer, hands a
// made-up answer straight to QNetMgr::DoOneCmd instead of the socket, steps the game and checks
// what followed. The rows run in table order on the same controls, so a row can depend on
// acquire() or on what an earlier row left behind.
class Senders : public Stage {
protected:
  Senders() {
    CCfgLoader().LoadAllCfg();
    // The peer is a member, so it exists before this body runs and its port can be read here.
    // Accepting right after connecting gives receiveRequest a stream to read from.
    the<QNetMgr>().InitNetConnection("127.0.0.1", peer.port());
    peer.accept();
  }

  // A friend, and a mail of a group.
  static void acquire() {
    CSFriendQueryRsp friends;
    friends.add_friendlst()->set_uin(8);
    the<FriendControl>().doQueryRsp(friends);
    CSQueryMailRsp mails;
    CSMailBox& box = *mails.add_mailbox();
    // The mail deletion row depends on this group: sendDeleteMail gets only mail id 31, yet the
    // request must name group 5, so the control has to find the group in what it was given here.
    box.set_groupid(5);
    box.add_mailsep()->set_mailid(31);
    the<MailControl>().onMails(mails);
  }

  // Takes the next request off the peer as well as comparing it. Rows whose answer triggers
  // another request use this, which also keeps that request from being mistaken for the one of the
  // next row.
  bool asks(uint32_t command) { return peer.receiveRequest().msg_head().msgid() == command; }

  Peer peer;
};

TEST_F(Senders, WhatNoScreenSendsIsUnderstoodAndAnswered) {
  acquire();
  // Held by reference, so that the friend rows see the lists as they stand after their own answer
  // and not as they were before the loop.
  const auto& friends = the<FriendControl>().getFriendInfo();
  GuildControl& guild = the<GuildControl>();
  UserGoldControl& pay = the<UserGoldControl>();
  const struct {
    uint32_t command;
    std::function<void()> send;
    std::function<bool(const Sent&)> carries;
    // Fills in the body of the answer. Where a row leaves it out or gives nullptr, the loop still
    // delivers an answer, one that holds just the command number.
    std::function<void(Answer&)> answer;
    // Tells whether the answer had its effect. It may be left out, and then just the request is
    // checked, along with the log check after the loop.
    std::function<bool()> follows;
  } cases[] = {
      {CMD_BAG_ENLARGE, [] { the<BagControl>().sendEnlargeBagRqst(5); },
       [](auto& sent) { return sent.bagrqst().enlarge_rqst().enlargecnt() == 5; }},
      {CMD_PLAYER_CHANGE_ARMOR, [] { the<BagControl>().sendChangeArmorRqst(); },
       [](auto& sent) { return !sent.has_playerrequest(); },
       [](auto& answer) {
         answer.mutable_playerrespond()
             ->mutable_changearmor_rsp()
             ->mutable_playerdetailinfo()
             ->set_hp(77);
       },
       [] { return the<UserObj>().info.HP == 77; }},
      {CMD_PLAYER_ROLE_LOGOUT, [] { the<LoginControl>().getProxy().sendRoleLogoutRqst(7); },
       [](auto& sent) { return sent.playerrequest().rolelogout_rqst().uin() == 7; },
       [](auto& answer) { answer.mutable_playerrespond()->mutable_rolelogout_rsp(); },
       [this] { return testing::Value(game.log(), Contains(HasSubstr("role logout uin=>"))); }},
      {CMD_PLAYER_GET_VIP_AWARD, [] { the<VIPControl>().sendGetVIPAwardRqst(3); },
       [](auto& sent) { return sent.playerrequest().getvipawardrqst() == 3; }, nullptr,
       [this] { return asks(CMD_PLAYER_QUERY_VIP); }},
      {CMD_PLAYER_FETCH_RANK_AWARD, [] { the<CRankControl>().sendFetchRankAwardRqst(2); },
       [](auto& sent) { return sent.playerrequest().fetchrankaward_rqst().ranktype() == 2; },
       [](auto& answer) {
         answer.mutable_playerrespond()->mutable_fetchrankaward_rsp()->set_remaintime(9);
       },
       [] { return the<CRankControl>().getAwards().remaintime() == 9; }},
      {CMD_PLAYER_TALK_WITH_NPC, [] { the<TaskControl>().sendTalkWithNPC(12); },
       [](auto& sent) { return sent.playerrequest().talkwithnpcrqst() == 12; }},
      {CMD_TASK_REFRESH_DAILY, [] { the<TaskControl>().sendRefreshDailyTaskRqst(); },
       [](auto& sent) { return !sent.has_taskrequest(); },
       [](auto& answer) {
         // One empty entry is enough, because the check counts the daily tasks and does not read
         // them.
         answer.mutable_taskrespond()->mutable_reflashdailytaskrsp()->add_dailytasks();
       },
       [] { return the<TaskControl>().getDailyTaskInfo().dailytasks_size() == 1; }},
      {CMD_STORE_BUY, [] { the<ShopControl>().getProxy().sendStoreBuyRqst(THING_ITEM, 17001, 3); },
       [](auto& sent) {
         const CSStoreBuyRqst& purchase = sent.storerequest().storebuy_rqst();
         return purchase.type() == THING_ITEM && purchase.cfgid() == 17001 && purchase.cnt() == 3;
       },
       nullptr, [this] { return game.dump().find(TextStr(1503)) != std::string::npos; }},
      {CMD_GUILD_QUERY, [&] { guild.getProxy().sendQueryOtherGuildRqst(6); },
       [](auto& sent) { return sent.guildrequest().queryotherguildrqst() == 6; },
       [](auto& answer) {
         // An answer to the guild query can describe somebody else's guild. It must end up in the
         // other guild's info and leave the player's own guildID at 0, which the check below tests
         // together with the id 6.
         answer.mutable_guildrespond()->mutable_otherguildrsp()->mutable_guildbrief()->set_guildid(
             6);
       },
       [&] {
         return guild.getOtherGuildInfo().guildbrief().guildid() == 6 &&
                the<UserObj>().info.guildID == 0;
       }},
      {CMD_GUILD_QUERY_OWN_REQUESTS, [&] { guild.getProxy().sendGuildQueryMyJoinRqst(); },
       [](auto& sent) { return !sent.has_guildrequest(); },
       [](auto& answer) {
         // The guild id goes into the list of the player's own join requests, and the check
         // expects that list to hold just this one entry.
         answer.mutable_guildrespond()->mutable_myguildreqrsp()->add_guildidlst(6);
       },
       [&] { return guild.getMyGuildRqst().guildidlst_size() == 1; }},
      {CMD_GUILD_ASSIGN_CHAIRMAN, [&] { guild.getProxy().sendGuildAssignChairmanRqst(8); },
       [](auto& sent) { return sent.guildrequest().assignchairmanrqst() == 8; },
       [](auto& answer) { answer.mutable_guildrespond()->set_assignchairmanrsp(8); },
       [this] { return asks(CMD_GUILD_QUERY); }},
      {CMD_FRIEND_ADD_BLACK, [] { the<FriendControl>().getProxy().sendAddBlackRqst(8); },
       [](auto& sent) { return sent.friendrequest().addblackrqst() == 8; },
       [](auto& answer) { answer.mutable_friendrespond()->mutable_addblackrsp()->set_uin(8); },
       [&] { return friends.friendlst().empty() && friends.blacklst_size() == 1; }},
      {CMD_FRIEND_CLEAR_BLACK, [] { the<FriendControl>().getProxy().sendClearBlacklistRqst(); },
       [](auto& sent) { return sent.has_friendrequest(); }, nullptr,
       [&] { return friends.blacklst().empty(); }},
      {CMD_FRIEND_RECEIVE_ALL_MANUAL,
       [] { the<FriendControl>().getProxy().sendRecvAllManualRqst(); },
       [](auto& sent) { return !sent.has_friendrequest(); },
       [](auto& answer) {
         // The number differs from the default of 0, so the check cannot pass unless the answer
         // was stored.
         answer.mutable_friendrespond()->mutable_recvmanualrsp()->set_recvmanualcnt(2);
       },
       [&] { return friends.recvmanualcnt() == 2; }},
      {CMD_MAIL_DELETE, [] { the<MailControl>().getProxy().sendDeleteMail(31); },
       [](auto& sent) {
         // Only the mail id came from the caller. Group 5 is the one that acquire() put around
         // mail 31.
         const CSDeleteMailRqst& deletion = sent.mailrequest().deletemailrqst();
         return deletion.mailid() == 31 && deletion.groupid() == 5;
       },
       [](auto& answer) { answer.mutable_mailrespond()->mutable_deletemailrsp()->set_mailid(31); },
       [] { return the<MailControl>().getMailObj().mails().empty(); }},
      {CMD_GOLD_BUY, [&] { pay.getProxy().sendBuyMessage("10 gold"); },
       [](auto& sent) { return sent.goldrequest().buygoldrqst().str() == "10 gold"; }},
      {CMD_GOLD_APP_ORDER, [&] { pay.getProxy().sendAppAuthedBuyRqst("1001", 1); },
       [](auto& sent) {
         const CSAppAuthedBuyRqst& purchase = sent.goldrequest().appauthedbuyrqst();
         return purchase.productid() == "1001" && purchase.count() == 1;
       },
       [](auto& answer) {
         // The control has to keep this order id: onAppAuthedBuyDone takes no more than a flag,
         // yet the request it leads to must name the order.
         answer.mutable_goldrespond()->mutable_appauthedbuyrsp()->set_orderid("A7");
       },
       [&] {
         pay.onAppAuthedBuyDone(false);  // the store may try again
         pay.onAppAuthedBuyDone(true);
         pay.onAppAuthedBuyDone(true);
         // The request read here must still carry A7, so the call with false before it may not use
         // up or drop the stored order id.
         return peer.receiveRequest().goldrequest().appauthedbuysucceedrqst().orderid() == "A7";
       }},
  };
  // Order matters within a row: the request is read before the answer is delivered, so a request
  // that the answer triggers is still waiting when follows looks for it.
  for (const auto& each : cases) {
    // Names the command in a failure message, since all rows fail on the same lines.
    SCOPED_TRACE("command " + std::to_string(each.command));
    each.send();
    const Sent sent = peer.receiveRequest();
    EXPECT_EQ(sent.msg_head().msgid(), each.command);
    EXPECT_TRUE(each.carries(sent));
    Answer answer;
    // The answer bears the same command number as the request, and this number is set even when
    // the row adds no body.
    answer.mutable_msg_head()->set_msgid(each.command);
    if (each.answer) each.answer(answer);
    the<QNetMgr>().DoOneCmd(answer);
    // Gives the game a frame to act on the answer before its effect is checked.
    game.step();
    if (each.follows) EXPECT_TRUE(each.follows());
  }
  // Covers the rows without a follows check too: none of the delivered answers may have logged
  // "not find cmd".
  EXPECT_THAT(game.log(), testing::Not(Contains(HasSubstr("not find cmd"))));
}

}  // namespace
