// The mailbox and the rankings, played by taps.

#include "Classes/game/mail/MailControl.h"
#include "Classes/game/rank/CRankControl.h"
#include "Classes/rules/Limits.h"
#include "server/Clock.h"
#include "server/Limits.h"
#include "server/roles/Mails.h"
#include "tests/social/SocialTest.h"

namespace {

using server::Role;
using testing::ElementsAre;

// Mail gets into the box in two ways here: through the stored role, so that the server tells of
// it, or as a message put straight into the proxy, when the client alone is in question.
class MailTest : public SocialTest {};

TEST_F(MailTest, TheWelcomeIsReadEmptiedAndDeleted) {
  enterOpenCity();
  // Read before the mail is emptied, to measure the 1000 coins in it.
  const uint64_t coins = the<UserObj>().info.coin;
  EXPECT_TRUE(isMarked(ENTRY_MAIL));
  enter(ENTRY_MAIL);
  tap(*list("table").item(0));
  EXPECT_THAT(game.textOf("mail_content_txt"), testing::HasSubstr("WELCOME"));
  // Reading is enough to take the mark away, even with the coins still in the mail.
  EXPECT_FALSE(isMarked(ENTRY_MAIL));
  game.savePicture("mail_welcome.png");

  tap("cell_1");
  tap("ItemInfoPanel/close_btn");
  tap("get_btn");
  EXPECT_EQ(the<UserObj>().info.coin, coins + 1000);
  EXPECT_EQ(game.textOf("get_btn"), "Nothing left");
  tap("MailInfoPanel/close_btn");
  // The mail is read and emptied by now, and only such mail is deleted by this button, as the next
  // test shows.
  tap("del_btn");
  EXPECT_EQ(game.textOf("num_tip_txt"), "0/100");
  game.run(3);
  game.savePicture("mail_empty.png");
}

TEST_F(MailTest, NewMailComesByItselfAndStandsAboveWhatWasRead) {
  enterOpenCity();
  enter(ENTRY_MAIL);
  tap(*list("table").item(0));
  tap("MailInfoPanel/close_btn");
  changeRole([](Role& role) { sendMail(role, "News", "The road to the mill is open again."); });
  settle();
  EXPECT_THAT(column("table", "title_txt"), ElementsAre("News", "Welcome to Vondu!"));
  EXPECT_TRUE(isMarked(ENTRY_MAIL));

  // One is unread, the other not emptied.
  tap("del_btn");
  EXPECT_EQ(list("table").items().size(), 2u);
  // The new mail stands first and has nothing attached. So it shows no cells, and its button is
  // there but cannot be touched.
  tap(*list("table").item(0));
  EXPECT_FALSE(game.has("cell_0"));
  EXPECT_TRUE(game.has("get_btn") && !game.find("get_btn")->isTouchEnabled());
  game.savePicture("mail_plain.png");
}

TEST_F(MailTest, AFullBoxIsEmptiedAtOnce) {
  enterOpenCity([](Role& role) {
    role.clear_mails();
    sendMail(role, std::string(server::kLongestMailTitle, 'W'), "Two long things.",
             {{vmsg::THING_WEAPON, 210, 1}, {vmsg::THING_WEAPON, 210, 1}});
    // Starts at 1 because the mail with the weapons already takes one place. With
    // rules::kMostMails at 100 this makes 99 mails of one gold each, the sum expected below.
    for (int i = 1; i < rules::kMostMails; ++i) sendMail(role, "Gold", "", {server::gold(1)});
  });
  const uint32_t gold = the<UserObj>().info.gold;
  enter(ENTRY_MAIL);
  game.savePicture("mail_full.png");
  tap(*list("table").item(0));
  game.savePicture("mail_weapons.png");
  tap("MailInfoPanel/close_btn");

  tap("get_all_btn");
  EXPECT_EQ(the<UserObj>().info.gold, gold + 99);
  EXPECT_FALSE(isMarked(ENTRY_MAIL));
  // Nothing is left to fetch, so the second tap must not send another request.
  tap("get_all_btn");
  EXPECT_EQ(timesSent(vmsg::CMD_MAIL_GET_ATTACHMENTS), 1);
}

TEST_F(MailTest, WhatFindsNoRoomStaysInTheBoxAndIsToldOf) {
  enterOpenCity([](Role& role) {
    role.clear_mails();
    // Things find no room at all, while gold needs none.
    role.mutable_bag()->set_capacity(0);
    sendMail(role, "Gold", "", {server::gold(1)});
    sendMail(role, "Shoes", "", {server::gold(1), {vmsg::THING_EQUIPMENT, 1210, 1}});
    sendMail(role, "More gold", "", {server::gold(1)});
  });
  const uint32_t gold = the<UserObj>().info.gold;
  enter(ENTRY_MAIL);
  tap("get_all_btn");
  EXPECT_THAT(game.textOf("CommonDialog/desc_txt"), testing::HasSubstr("too little room"));
  // Two and not three: the gold that lies beside the shoes stays with them, as a mail is emptied
  // whole or not at all. The mail behind it is emptied nonetheless.
  EXPECT_EQ(the<UserObj>().info.gold, gold + 2);
  EXPECT_TRUE(row("table", "title_txt", "Shoes").find("attach_icon")->isVisible());
  EXPECT_FALSE(row("table", "title_txt", "Gold").find("attach_icon")->isVisible());
}

TEST_F(MailTest, NewsOfTheBoxAreFollowedByAQuestionAlsoWhenTheyBringIt) {
  enterOpenCity();
  // Forgets the question sent on entering, so that only the one caused by this news is counted.
  game.forget();
  vmsg::VLogicSvr2CliMsg news;
  news.mutable_msg_head()->set_msgid(vmsg::CMD_MAIL_CHANGED_NOTIFY);
  // The news carries a box of its own, and an empty one. The client takes it over and still asks
  // the server.
  news.mutable_mailrespond()->mutable_querymailrsp();
  the<MailControl>().getProxy().DoRsp(news);
  EXPECT_TRUE(the<MailControl>().getMailObj().mails().empty());
  EXPECT_EQ(timesSent(vmsg::CMD_MAIL_QUERY), 1);
}

TEST_F(MailTest, WhatTheServerDeletesLeavesTheList) {
  enterOpenCity();
  enter(ENTRY_MAIL);
  vmsg::VLogicSvr2CliMsg news;
  news.mutable_mailrespond()->mutable_deletemailrsp()->set_mailid(
      the<MailControl>().getMailObj().mails().begin()->first);
  // Only the client hears of this. The counter and the mark have to follow while the panel is
  // open, without a new question.
  the<MailControl>().getProxy().DoRsp(news);
  EXPECT_EQ(game.textOf("num_tip_txt"), "0/100");
  EXPECT_FALSE(isMarked(ENTRY_MAIL));
}

TEST(MailObjTest, AGroupsMailIsThePlayersOnlyWithItsState) {
  vmsg::CSQueryMailRsp box;
  vmsg::CSMailBox& group = *box.add_mailbox();
  group.set_groupid(5);
  // The state is what makes a group's mail his. Both 7 and 8 have a heading, but only 7 has a
  // state, so 8 is dropped.
  group.add_mailsep()->set_mailid(7);
  for (const uint64_t id : {7u, 8u}) {
    vmsg::CSGrpMailBreif& brief = *group.add_grpmaillst();
    brief.set_mailid(id);
    brief.set_mailhead("To all");
  }
  MailObj mails;
  mails.updateMailData(box);
  ASSERT_EQ(mails.mails().size(), 1u);
  EXPECT_EQ(mails.findMail(7)->mailhead(), "To all");
  EXPECT_EQ(mails.groupOf(7), 5u);
}

// The tests give the player and one rival their gold before the panel opens, since the places are
// made from the stored roles.
class RankingsTest : public SocialTest {};

TEST_F(RankingsTest, EachTabShowsItsRankingAndTheOwnPlace) {
  enterOpenCity([](Role& role) { role.mutable_gold()->set_gold(5000); });
  // The only one here set above his 5000, which puts Max second in the gold ranking.
  otherPlayer(widestName(), [](Role& role) { role.mutable_gold()->set_gold(2'000'000'000); });
  enter(ENTRY_RANKINGS);
  EXPECT_EQ(column("table", "player_name_txt").at(0), "Queen Zara");
  game.savePicture("rank_power.png");
  tap("score_tab_btn");
  // He has no score yet, and gets these words in place of a number.
  EXPECT_EQ(game.textOf("my_rank_val_txt"), "Not ranked");
  game.savePicture("rank_score.png");
  tap("stage_tab_btn");
  game.savePicture("rank_stage.png");
  tap("gold_tab_btn");
  EXPECT_EQ(game.textOf("my_rank_val_txt"), "2");
  game.savePicture("rank_gold.png");

  // A late answer to another tab is not shown.
  the<CRankControl>().sendRankQueryRqst(vmsg::RANK_FIRST, 0, 99);
  settle();
  tap(row("table", "player_name_txt", "Max"));
  EXPECT_EQ(column("table", "player_name_txt").at(0), widestName());
}

TEST_F(RankingsTest, TheAwardComesWhenTheCountdownEnds) {
  enterOpenCity([](Role& role) { role.mutable_gold()->set_gold(5000); });
  // Moves the server's clock to eight seconds before 21:00. At ten in the morning, 36'000 seconds
  // into the day, that is 75'600 - 36'000 - 8, or 39'592 seconds.
  advance(21 * 60 * 60 - server::timeOfDay() - 8);
  enter(ENTRY_RANKINGS);
  tap("gold_tab_btn");
  EXPECT_EQ(game.textOf("CRankPanel/coin_val_txt"), "0");
  // Twelve seconds are enough for the eight that remain. The panel stays open, so the coins must
  // appear without a new visit.
  EXPECT_TRUE(game.waitFor([&] { return game.textOf("CRankPanel/coin_val_txt") == "10000"; }, 12));
  // The countdown has started again for the next day.
  EXPECT_THAT(game.textOf("timer_txt"), testing::StartsWith("23:59"));

  tap("close_btn");
  enter(ENTRY_MAIL);
  tap(row("table", "title_txt", "Your ranking reward"));
  game.savePicture("mail_ranking.png");
}

}  // namespace
