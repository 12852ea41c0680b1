// Guilds, played by taps: joining, founding, running and losing one.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/chat/ChatControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/guild/GuildControl.h"
#include "Classes/game/guild/GuildLook.h"
#include "engine/app/Clock.h"
#include "engine/app/Director.h"
#include "engine/ui/TextField.h"
#include "server/ZoneState.pb.h"
#include "tests/social/SocialTest.h"

namespace {

using namespace asks;
using server::Player;
using testing::ElementsAre;
using testing::HasSubstr;

// The player at the screen taps his way through the guild panels, while chiefs and applicants act
// through requests to the server. A change made by them is seen on the screen only after settle
// has let the news arrive.
class GuildTest : public SocialTest {
protected:
  // Zero means that he is in no guild.
  static uint64_t myGuild() { return the<UserObj>().info.guildID; }
  // The same button applies and withdraws, and its title tells which comes next.
  eng::ui::Button& joinButton(const std::string& guild) {
    return row("guild_list", "guild_name_txt", guild).get<eng::ui::Button>("join_btn");
  }
  eng::ui::Widget& member(const std::string& name) { return row("member_list", "name_txt", name); }

  // He founds a guild, and takes the player in.
  Player& joinGuildOf(const std::string& name) {
    // The player must be in no guild, and the name "The Band" must be free. He applies by a tap,
    // and the chief admits him on the server. The dialog of welcome is closed here, so the caller
    // starts with a free screen.
    Player& chief = otherPlayer(name, makeRich);
    foundGuild(chief, "The Band");
    enter(ENTRY_GUILD);
    tap(joinButton("The Band"));
    accepted(chief, admit(me()));
    settle();
    EXPECT_THAT(game.textOf("desc_txt"), HasSubstr("Welcome"));
    tap("yes_btn");
    return chief;
  }
};

TEST_F(GuildTest, AloneAPlayerAppliesJoinsTakesOverAndDismisses) {
  enterOpenCity();
  enter(ENTRY_GUILD);
  tap(joinButton("Night Owls"));
  EXPECT_EQ(joinButton("Night Owls").title(), "Withdraw");
  game.savePicture("guild_list.png");
  // The second tap takes the application back, which leaves him free to join another guild.
  tap(joinButton("Night Owls"));
  EXPECT_EQ(joinButton("Night Owls").title(), "Apply");
  // This guild takes him at once: nobody has to admit him before the dialog comes.
  tap(joinButton("Open Arms"));
  tap("yes_btn");

  enter(ENTRY_GUILD);
  game.savePicture("guild_own.png");
  tap("daily_act_btn");
  EXPECT_TRUE(game.has("CommonDialog"));
  game.hit("Escape");
  // The first row is the chief's. After the impeachment Max stands there himself, and with the
  // office come the buttons used below.
  tap(list("member_list").item(0)->get<eng::ui::Button>("impeach_btn"));
  EXPECT_EQ(column("member_list", "player_name_txt").at(0), "Max");
  tap("guild_admin_btn");
  tap("reply_btn");
  game.savePicture("guild_no_applications.png");
  tap("checkbox_layout");
  // With no applications there is nothing to tick, so the button to agree must stay dead.
  EXPECT_FALSE(game.find("agree_btn")->isTouchEnabled());
  tap("close_btn");
  tap("dismiss_btn");
  tap("yes_btn");

  enter(ENTRY_GUILD);
  // The dismissed guild has gone from the zone and not just from his own role.
  EXPECT_THAT(column("guild_list", "guild_name_txt"), ElementsAre("Night Owls"));

  // Emptied on the server, behind the client's back. The list has to be left and entered again to
  // learn of it.
  world().run([](server::Turn& turn) { turn.zone().clear_guilds(); });
  tap("back_btn");
  enter(ENTRY_GUILD);
  EXPECT_TRUE(game.has("empty_list_tip_txt"));
  EXPECT_FALSE(game.find("find_btn")->isTouchEnabled());
  game.savePicture("guild_list_empty.png");
}

TEST_F(GuildTest, AnotherGuildCanBeLookedAtFromOutside) {
  enterGame();
  the<GuildControl>().getProxy().sendQueryOtherGuildRqst(1);
  settle();
  const vmsg::CSOtherGuildRsp& guild = the<GuildControl>().getOtherGuildInfo();
  EXPECT_EQ(guild.guildbrief().guildname(), "Open Arms");
  EXPECT_EQ(guild.guildmemberlst_size(), 5);
  // To look at a guild must not make him a member of it.
  EXPECT_EQ(myGuild(), 0u);
}

TEST_F(GuildTest, AFounderAdmitsPromotesAndKicks) {
  enterOpenCity(makeRich);
  Player& ann = otherPlayer("Ann");
  enter(ENTRY_GUILD);
  tap("guild_btn");
  // The name is still empty, so a dialog asks for it and no guild is founded.
  tap("create_btn");
  EXPECT_THAT(game.textOf("desc_txt"), HasSubstr("guild's name"));
  tap("yes_btn");
  tap("guild_btn");
  write("guild_name_input_txt", "The Band");
  game.savePicture("guild_create.png");
  // Read just before the founding, to measure its price of 10'000.
  const uint64_t coins = the<UserObj>().info.coin;
  tap("create_btn");
  EXPECT_EQ(the<UserObj>().info.coin, coins - 10'000);

  // No button saves the notice. It has to reach the server by itself when he goes on to the next
  // panel, and Ann reads it from there below.
  write("guild_notice_input_txt", "We meet at eight.");
  tap("guild_admin_btn");
  accepted(ann, applyTo(myGuild()));
  tap("reply_btn");
  tap("checkbox_layout");
  tap(row("apply_list", "name_txt", "Tiny Tim"));
  game.savePicture("guild_applications.png");
  tap("agree_btn");
  // The founder and the three admitted, one of them Ann. After her kick three are left.
  EXPECT_EQ(list("member_list").items().size(), 4u);
  EXPECT_EQ(ann.ask(vmsg::CMD_GUILD_QUERY).guildrespond().guildinforsp().notice(),
            "We meet at eight.");

  tap(member("Ann"));
  tap("change_privilege_btn");
  game.savePicture("guild_office.png");
  // The first change has promoted her, so the same button now offers the way back.
  tap(member("Ann"));
  EXPECT_EQ(game.textOf("change_privilege_btn"), "Demote");
  tap("kick_out_btn");
  EXPECT_EQ(ann.last(vmsg::CMD_GUILD_STATE_NOTIFY).guildrespond().guildstatnotifyrsp().reason(),
            2u);
  EXPECT_EQ(list("member_list").items().size(), 3u);
}

TEST_F(GuildTest, ANewNoticeStaysWhenTheNextLookFindsTheLinkDown) {
  enterOpenCity(makeRich);
  the<GuildControl>().getProxy().sendGuildCreateRqst("The Band");
  settle();
  write("guild_notice_input_txt", "We meet at eight.");
  // Leaving the panel is what sends the notice, so the server must still be in step here.
  tap("back_btn");
  game.keepInStep([] {});
  openEntry(ENTRY_GUILD);
  game.run(11);  // longer than the panel waits
  game.hit("Escape");
  game.keepInStep([this] { stepServer(); });
  settle();
  enter(ENTRY_GUILD);
  // The look that got no answer must neither empty the notice nor send an empty one in its place.
  EXPECT_EQ(game.textOf("guild_notice_input_txt"), "We meet at eight.");
}

TEST_F(GuildTest, AMemberMayOnlyLeave) {
  enterOpenCity();
  joinGuildOf("Ann");
  enter(ENTRY_GUILD);
  tap("guild_admin_btn");
  // He leaves the panel with the notice in it, as the founder does above, but a member must not
  // send one.
  EXPECT_EQ(timesSent(vmsg::CMD_GUILD_CHANGE_NOTICE), 0);
  EXPECT_FALSE(game.has("reply_btn"));
  tap(member("Ann"));
  EXPECT_FALSE(game.has("kick_out_btn"));
  tap("leave_btn");
  EXPECT_EQ(myGuild(), 0u);
}

TEST_F(GuildTest, ThePanelsCloseWhenTheGuildIsDismissed) {
  enterOpenCity();
  Player& ann = joinGuildOf("Ann");
  enter(ENTRY_GUILD);
  tap("guild_admin_btn");
  // He has the guild's panels open at this moment. Both must go, since what they show no longer
  // exists.
  ann.ask(vmsg::CMD_GUILD_DISMISS);
  settle();
  EXPECT_THAT(game.textOf("desc_txt"), HasSubstr("dissolved"));
  EXPECT_FALSE(game.has("member_list"));
}

TEST_F(GuildTest, TheLinesOfItsChatGoWithTheMembership) {
  // Each way to lose the membership gets the chief. The first does not need him, because the
  // player leaves by his own taps.
  const std::pair<const char*, std::function<void(Player&)>> ends[] = {
      {"he leaves",
       [this](Player&) {
         enter(ENTRY_GUILD);
         tap("guild_admin_btn");
         tap("leave_btn");
       }},
      {"he is thrown out", [](Player& chief) { accepted(chief, kick(me())); }},
      {"it is dissolved", [](Player& chief) { chief.ask(vmsg::CMD_GUILD_DISMISS); }},
  };
  const auto heard = [] { return the<ChatControl>().getChatObj().getGuildMsgs().size(); };
  enterOpenCity();
  for (const auto& [how, end] : ends) {
    SCOPED_TRACE(how);
    // The name differs in each round, so each round has a new chief.
    Player& chief = joinGuildOf(std::string("Chief: ") + how);
    accepted(chief, say(vmsg::CHAT_CHANNEL_GUILD, "Among us"));
    settle();
    EXPECT_EQ(heard(), 1u);
    end(chief);
    settle();
    EXPECT_EQ(heard(), 0u);
    closePanels();
    // After the first two ways the guild still exists, and the next round founds one of the same
    // name.
    world().run([](server::Turn& turn) { turn.zone().clear_guilds(); });
  }
}

TEST_F(GuildTest, WhoHasMissedHisKickLandsOnTheListAndCanApply) {
  enterOpenCity();
  // The client believes in a membership that the server knows nothing of, as after a kick that
  // never reached him.
  the<UserObj>().info.guildID = 2;
  enter(ENTRY_GUILD);
  tap("yes_btn");
  EXPECT_FALSE(game.has("member_list"));
  EXPECT_TRUE(joinButton("Night Owls").isEnabled());
}

TEST_F(GuildTest, WhoIsTakenInWhileTheListIsUnderWayDoesNotWaitForIt) {
  enterOpenCity();
  Player& ann = otherPlayer("Ann", makeRich);
  foundGuild(ann, "The Band");
  enter(ENTRY_GUILD);
  tap(joinButton("The Band"));
  game.hit("Escape");
  // Called directly, without waiting for the answer, so the list is still on its way when Ann
  // admits him.
  the<EntryControl>().enter(ENTRY_GUILD);
  accepted(ann, admit(me()));
  settle();
  EXPECT_THAT(game.textOf("desc_txt"), HasSubstr("Welcome"));
  // The news of the admission takes the place of the list, and the sign of loading may not stay
  // behind.
  EXPECT_FALSE(BasePanel::getIsInLoading());
}

TEST_F(GuildTest, TheListIsAskedForNowAndThenWhileSomebodyLooks) {
  // At 60 times the speed, 700 seconds pass within about 12 of the run. What was sent earlier is
  // forgotten first, so only questions of this span are counted, and the speed is set back before
  // the result is returned.
  const auto queriesWithin = [this](float seconds) {
    game.forget();
    eng::director().setTimeScale(60);
    game.run(seconds / 60);
    eng::director().setTimeScale(1);
    return timesSent(vmsg::CMD_GUILD_QUERY_LIST);
  };
  enterOpenCity();
  for (int visit = 0; visit < 3; ++visit) {
    enter(ENTRY_GUILD);
    game.hit("Escape");
  }
  // Three visits have come and gone. If one of them left its timer running, there would be
  // questions here.
  EXPECT_EQ(queriesWithin(700), 0);
  enter(ENTRY_GUILD);
  // The question asked on entering was forgotten, so these two are the repeated ones.
  EXPECT_EQ(queriesWithin(700), 2);
}

TEST_F(GuildTest, AGuildIsSearchedAndFiveApplicationsAreTheLimit) {
  enterOpenCity();
  for (int i = 0; i < 6; ++i) foundGuild(otherPlayer(widestName(i), makeRich), std::to_string(i));
  enter(ENTRY_GUILD);
  for (int i = 0; i < 6; ++i) {
    tap("find_btn");
    // The text is set and not written, so it replaces the number of the round before.
    dynamic_cast<eng::ui::TextField&>(*game.find("guild_name_input_txt"))
        .setText(std::to_string(i));
    if (i == 0) game.savePicture("guild_find.png");
    // The list has a button of the same name, so the path picks the one in the panel.
    tap("GuildFindPanel/find_btn");
    // The test stops here if the search fails, as the row is needed for the button below.
    ASSERT_THAT(column("guild_list", "guild_name_txt"), ElementsAre(std::to_string(i)));
    EXPECT_EQ(game.textOf("find_btn"), "All guilds");
    tap(joinButton(std::to_string(i)));
  }
  EXPECT_THAT(game.textOf("desc_txt"), HasSubstr("five guilds"));
  // Six taps, but five requests: the client itself holds back the sixth.
  EXPECT_EQ(timesSent(vmsg::CMD_GUILD_JOIN), 5);
}

TEST_F(GuildTest, TheFullestGuildWithTheLongestTexts) {
  enterOpenCity();
  Player& chief = otherPlayer(widestName(), makeRich);
  const uint64_t guild = foundGuild(chief, widestName());
  accepted(chief, postNotice(std::string(300, 'W')));
  std::vector<Player*> others;
  for (int i = 1; i <= 30; ++i) {
    others.push_back(&otherPlayer(widestName(i)));
    accepted(*others.back(), applyTo(guild));
  }
  // With the chief these 29 make 30 members, and the guild is full. The thirtieth applicant,
  // widestName(30), is left waiting for the end of the test.
  for (size_t i = 0; i < 29; ++i) accepted(chief, admit(others[i]->uin));
  game.run(12);  // until the news of the founding has passed
  enter(ENTRY_GUILD);
  EXPECT_FALSE(joinButton(widestName()).isEnabled());
  game.savePicture("guild_list_full.png");

  // Index 28 is widestName(29), the last one admitted. His place goes to Max, and the guild is
  // full again.
  accepted(chief, kick(others[28]->uin));
  tap("back_btn");
  enter(ENTRY_GUILD);
  tap(joinButton(widestName()));
  accepted(chief, admit(me()));
  // A plain member does not see the button for the applications, so he is made an officer.
  accepted(chief, appoint(me(), vmsg::GUILD_OFFICER));
  settle();
  tap("yes_btn");
  enter(ENTRY_GUILD);
  game.savePicture("guild_full.png");
  tap("guild_admin_btn");
  game.savePicture("guild_office_full.png");
  tap(member(widestName(1)));
  game.savePicture("guild_member.png");
  tap("close_btn");
  tap("reply_btn");
  list("apply_list").jumpToBottom();
  tap(row("apply_list", "name_txt", widestName(30)));
  game.savePicture("guild_applications_full.png");
  tap("agree_btn");
  // The applicant can be chosen, but there is no place left for him.
  EXPECT_THAT(game.textOf("desc_txt"), HasSubstr("full"));
}

TEST_F(GuildTest, TheGuideLeadsToItsButton) {
  followGuideOfTask(14);
  tap("sub_entry_panel/entry_1282");
  EXPECT_TRUE(game.has("guild_list"));
}

TEST_F(GuildTest, TheLastLoginIsToldByTheCalendar) {
  // In std::tm the months count from 0, so 5 is June, and the years from 1900.
  const auto noonOf = [](int month, int day) {
    std::tm date{};
    date.tm_year = 125;
    date.tm_mon = month;
    date.tm_mday = day;
    date.tm_hour = 12;
    return static_cast<uint32_t>(eng::Clock::fromCalendar(date));
  };
  enterGame();
  the<Global>().setSvrTime(noonOf(5, 20));
  // It is the 20th for the server. A login on the 21st lies ahead of its clock and still reads
  // "today". The 18th is two days back, the 1st is 19 days back but the text stops at 7, and the
  // last day of May belongs to another month, however many days that is.
  const std::pair<uint32_t, const char*> cases[] = {
      {noonOf(5, 20) - 3600, "today"},   {noonOf(5, 21), "today"},
      {noonOf(5, 18), "2 d ago"},        {noonOf(5, 1), "7 d ago"},
      {noonOf(4, 31), "not this month"},
  };
  for (const auto& [login, text] : cases) EXPECT_EQ(getLastLoginText(login), text);
}

}  // namespace
