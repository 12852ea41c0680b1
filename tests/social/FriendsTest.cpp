// Friends and the chat, played by taps against rivals and a second player.

#include "Classes/game/chat/ChatControl.h"
#include "Classes/game/chat/ChatMarkup.h"
#include "Classes/game/chat/ChatPanel.h"
#include "Classes/game/chat/SecretChatPanel.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/friend/FriendProposePanel.h"
#include "Classes/game/guild/GuildControl.h"
#include "Classes/game/mail/MailControl.h"
#include "Classes/rules/Limits.h"
#include "engine/app/Clock.h"
#include "engine/app/View.h"
#include "engine/input/Keys.h"
#include "engine/input/TextInput.h"
#include "engine/text/Markup.h"
#include "engine/ui/TextField.h"
#include "server/roles/Mails.h"
#include "server/roles/Rivals.h"
#include "tests/social/SocialTest.h"

namespace {

using namespace asks;
using server::Player;
using server::Role;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The friends list is worked by taps, while other players act through requests put straight to the
// server. ChatTest builds on this class, since a talk can also start from a friend's row.
class FriendsTest : public SocialTest {
protected:
  // The row is looked up by its name at each call, so a test need not hold on to a button while
  // the list changes under it.
  eng::ui::Button& buttonOf(const std::string& player, const char* button) {
    return row("table", "name_txt", player).get<eng::ui::Button>(button);
  }
};

TEST_F(FriendsTest, RequestsAreAnsweredAndStaminaGoesBothWays) {
  enterOpenCity();
  // The role starts with requests waiting, from Tiny Tim and Green Ivy among others or alone, and
  // these set the mark.
  EXPECT_TRUE(isMarked(ENTRY_FRIENDS));
  enter(ENTRY_FRIENDS);
  game.savePicture("friends_none.png");
  tap("tab_btn_admin");
  game.savePicture("friends_requests.png");
  EXPECT_EQ(buttonOf("Tiny Tim", "btn_one").normalPicture(), "share/btn_blue_up.png");
  tap(buttonOf("Tiny Tim", "btn_one"));
  // The first button accepts and the second refuses, so two answers leave one friend, and the
  // counter reads 1/60.
  tap(buttonOf("Green Ivy", "btn_two"));
  EXPECT_THAT(list("table").items(), IsEmpty());

  tap("tab_btn_friend");
  EXPECT_EQ(game.textOf("num_tip_txt"), "1/60");
  // Taken before the claim, to measure the two points that it brings.
  const int stamina = the<UserObj>().info.manual;
  EXPECT_EQ(buttonOf("Tiny Tim", "btn_one").title(), "Claim stamina");
  tap(buttonOf("Tiny Tim", "btn_one"));
  EXPECT_EQ(the<UserObj>().info.manual, stamina + 2);
  EXPECT_FALSE(isMarked(ENTRY_FRIENDS));
  // The same button has changed its meaning: the first tap claimed his stamina, this one gives
  // some back. It counts once for the daily target, and then the button is dead.
  tap(buttonOf("Tiny Tim", "btn_one"));
  EXPECT_EQ(server::countedToday(storedRole(), vmsg::DAILY_TARGET_SEND_MANUAL), 1u);
  EXPECT_FALSE(buttonOf("Tiny Tim", "btn_one").isEnabled());
}

TEST_F(FriendsTest, ARefusalIsReadAlsoWhenTheNextAnswerComesWithIt) {
  enterOpenCity();
  otherPlayer("Ann");
  enter(ENTRY_FRIENDS);
  // With an empty step the server does not move. Both requests are on their way before either is
  // answered.
  game.keepInStep([] {});  // a slow link
  for (const char* const name : {"Nobody", "Ann"}) {
    game.tap("btn_add_new");
    write("input_txt", name);
    game.tap("do_add_btn");
    game.run(0.5);
  }
  // Now the server steps again and both answers arrive close together. The one text must hold both
  // messages, so the second may not replace the first.
  game.keepInStep([this] { stepServer(); });
  settle();
  game.savePicture("friends_two_answers.png");
  EXPECT_THAT(game.textOf("desc_txt"), HasSubstr("no such player"));
  EXPECT_THAT(game.textOf("desc_txt"), HasSubstr("sent a friend request"));
}

TEST_F(FriendsTest, AnotherPlayerIsAskedByNameAndRemovedOnHisScreen) {
  // With no old requests left, the mark further down can only come from what Ann does.
  enterOpenCity([](Role& role) { role.clear_friend_requests(); });
  Player& ann = otherPlayer("Ann");
  enter(ENTRY_FRIENDS);
  tap("btn_add_new");
  // A tap with nothing written yet. The panel must stay open, since the name is written into it
  // next.
  tap("do_add_btn");
  // The case of the letters differs from her name on purpose: she can accept afterwards, so the
  // server has found her all the same.
  write("input_txt", "aNN");
  game.savePicture("friends_add.png");
  tap("do_add_btn");
  tap("yes_btn");

  accepted(ann, accept(me()));
  // Her stamina is what sets the mark that is checked below, as a gift waits to be claimed.
  accepted(ann, giveStamina(me()));
  settle();
  EXPECT_EQ(buttonOf("Ann", "btn_one").title(), "Claim stamina");
  EXPECT_TRUE(isMarked(ENTRY_FRIENDS));

  tap(row("table", "name_txt", "Ann").get<eng::ui::Widget>("head_img"));
  // In this panel the button ends the friendship. It ends on both sides, in her stored role and in
  // his list, and the mark of the unclaimed gift goes with it.
  tap("OtherRoleInfoPanel/bag_toggle_btn");
  EXPECT_THAT(ann.role().friends(), IsEmpty());
  EXPECT_THAT(list("table").items(), IsEmpty());
  EXPECT_FALSE(isMarked(ENTRY_FRIENDS));
}

TEST_F(FriendsTest, ARequestMarksTheEntryAlsoWhenTheLinkWasDown) {
  enterOpenCity([](Role& role) { role.clear_friend_requests(); });
  Player& ann = otherPlayer("Ann");
  cutLink();
  game.run(1);
  // She asks while he is cut off, so no news can reach him at that moment. The mark has to come
  // from what he learns after the link is back.
  accepted(ann, befriend("Max"));
  reconnect();
  settle();
  EXPECT_TRUE(isMarked(ENTRY_FRIENDS));
}

TEST_F(FriendsTest, AllWhoAreProposedAreAskedAtOnceAndTheListStaysWhereItIs) {
  enterOpenCity();
  otherPlayer(widestName());
  the<FriendControl>().getProposePanel().open();
  settle();
  EXPECT_EQ(column("table", "name_txt").at(0), widestName());
  game.savePicture("friends_all.png");
  tap("do_auto_add_btn");
  tap("yes_btn");
  // Nobody accepts anything in this test: the nine friends in the stored role have come from the
  // asking alone.
  EXPECT_EQ(storedRole().friends_size(), 9);

  otherPlayer(widestName(1));
  enter(ENTRY_FRIENDS);
  list("table").jumpToBottom();
  const std::string last = column("table", "name_txt").back();
  tap(buttonOf(last, "btn_one"));
  EXPECT_EQ(buttonOf(last, "btn_one").title(), "Give stamina");
  // Zero is the position at the bottom, where jumpToBottom has left the list. If the claim built
  // the list anew from its top, this would differ.
  EXPECT_EQ(list("table").innerPosition().y, 0);
  game.savePicture("friends_many.png");
  tap("tab_btn_propose");
  game.savePicture("friends_proposed.png");
}

TEST_F(FriendsTest, TheServerMayMoveAFriendToTheBlacklistAndBack) {
  enterOpenCity([](Role& role) { role.add_friends(server::rivalUin(5)); });
  FriendControl& friends = the<FriendControl>();
  // A copy, not a reference: the messages below take her out of the very list that she is read
  // from.
  const vmsg::CSOneFriend wren = friends.getFriendInfo().friendlst(0);
  // The message goes straight into the proxy, past the server, so the order of events is exactly
  // that of the calls. The result tells whether she is a friend once it has been handled.
  const auto isFriendAfter = [&](const auto& tell) {
    vmsg::VLogicSvr2CliMsg news;
    tell(news);
    friends.getProxy().DoRsp(news);
    return friends.isMyFriend(static_cast<uint32_t>(wren.uin()));
  };
  const auto ban = [&](auto& news) { *news.mutable_friendrespond()->mutable_addblackrsp() = wren; };
  const auto accept = [&](auto& news) {
    *news.mutable_friendrespond()->mutable_adminaddrsp() = wren;
  };
  EXPECT_FALSE(isFriendAfter(ban));
  EXPECT_TRUE(isFriendAfter(accept));
  EXPECT_FALSE(isFriendAfter(ban));
  // Called for its message alone, and the result is dropped. This message has no body, just its id
  // in the head.
  isFriendAfter(
      [](auto& news) { news.mutable_msg_head()->set_msgid(vmsg::CMD_FRIEND_CLEAR_BLACK); });
  // The same answer brought her back two steps earlier, when the blacklist still held her. With
  // the list cleared it has no effect.
  EXPECT_FALSE(isFriendAfter(accept));
}

TEST_F(FriendsTest, TheGuideLeadsToAFirstFriend) {
  // The helper follows the guide of this task to its end. What counts afterwards is the friend in
  // the stored role and that no dialog is left open.
  followGuideOfTask(9);
  EXPECT_EQ(storedRole().friends_size(), 1);
  EXPECT_FALSE(game.has("CommonDialog"));
}

TEST_F(FriendsTest, WhoHasLoggedOutIsGoneForTheOthersToo) {
  enterOpenCity();
  const uint32_t max = me();
  Player& ann = otherPlayer("Ann");
  // She has to stand in his scene, or she would not be told that he leaves it.
  accepted(ann, arriveIn(the<UserObj>().info.sceneID));
  // The whisper and the line to the world fill both kinds of chat, so that the empty lists at the
  // end prove something.
  accepted(ann, whisper(max, "A secret"));
  accepted(ann, say(vmsg::CHAT_CHANNEL_WORLD, "Hello"));
  settle();

  logOut(otherPlayer("Ida").uin);
  // The last news of the scene that she got must name him as the one who left.
  const auto news = ann.last(vmsg::CMD_SCENE_SYNC_NOTIFY).sceneosdrespond();
  EXPECT_EQ(news.syncplayerosdinfo_push().playerosdinfos(0).playerleavesceneuin(), max);
  const Ask late = whisper(max, "Are you still there?");
  EXPECT_EQ(ann.refusal(late.command, late.request), server::Reason::OFFLINE);
  // The mail reaches the role of a player who is not there. It must not raise a dialog when he
  // logs in again.
  world().run([max](server::Turn& turn) { server::sendMail(turn.roleOf(max), "For Max", ""); });

  logIn();
  EXPECT_FALSE(game.has("CommonDialog"));
  // The chat lives in the client alone here, and a new login must not show the talk of the one
  // before.
  EXPECT_THAT(the<ChatControl>().getChatObj().getPlayers(), IsEmpty());
  EXPECT_THAT(the<ChatControl>().getChatObj().getWorldMsgs(), IsEmpty());
}

// --- The chat

class ChatTest : public FriendsTest {
protected:
  // All the text of the lines.
  std::string shown() { return textBelow(*game.find("chat_records_scroll")); }
  // Gives the first line of the last chat message that reached the player, or an empty text if
  // there was none. The lines are copied, so they do not depend on how long the message lives.
  static std::string lastHeardBy(const Player& player) {
    const auto lines = player.last(vmsg::CMD_CHAT_SEND).chatrespond().chatmsgnotify().chatinfos();
    return lines.empty() ? "" : lines[0].msgcontent();
  }
  // The fifteenth of the world's chat.
  void pickEmoticon() {
    tap("expression_btn");
    game.savePicture("chat_emoticons.png");
    // The cells are 49 wide and high and y grows upwards, so this is the third cell of the second
    // row: x is 127 and y is 282. Twelve to a row make it the fifteenth. The origin of the view is
    // taken off because the tap counts from there.
    tap(game.find("expression_layout")->toWorld({29 + 2 * 49, 331 - 49}) -
        eng::view().visibleOrigin());
  }

private:
  // Walks the tree in the order of the children and joins the texts with nothing between them, so
  // two lines read as "[Ann]: Among us[Max]: Yes". A label ends the descent. An emoticon is not a
  // label and leaves no trace in the text.
  static std::string textBelow(const eng::Node& node) {
    if (const auto* const label = dynamic_cast<const eng::ui::Label*>(&node)) return label->text();
    std::string text;
    for (const auto& child : node.children()) text += textBelow(*child);
    return text;
  }
};

TEST_F(ChatTest, WorldAndGuildKeepTheirOwnLines) {
  enterOpenCity();
  Player& ann = otherPlayer("Ann");
  enter(ENTRY_CHAT);
  game.savePicture("chat_empty.png");
  // The space at the end counts: the emoticon's code is put directly behind what is written.
  write("chat_input_txt", "Hello ");
  pickEmoticon();
  EXPECT_FALSE(game.has("expression_layout"));
  tap("send_btn");
  EXPECT_EQ(lastHeardBy(ann), "Hello [#15]");
  EXPECT_EQ(game.textOf("chat_input_txt"), "");

  accepted(ann, applyTo(1));
  // The request goes through the proxy, since the chat is open and the guild's panel is not
  // needed. The dialog that follows has to be closed before he can write.
  the<GuildControl>().getProxy().sendGuildJoinRqst(1);
  settle();
  tap("yes_btn");
  accepted(ann, say(vmsg::CHAT_CHANNEL_GUILD, "Among us"));
  settle();
  // Ann's line to the guild has arrived by now, but the world's channel is the one on show and
  // must not contain it.
  EXPECT_EQ(shown(), "[Max]: Hello ");
  tap("channel_guild_btn");
  write("chat_input_txt", "Yes");
  game.hit("Return");
  settle();
  EXPECT_EQ(shown(), "[Ann]: Among us[Max]: Yes");
  // Return has sent the line, and the field must still be the one that receives the keys.
  game.type("And");  // he writes on without another tap
  EXPECT_EQ(game.textOf("chat_input_txt"), "And");
}

// What the server would cut off cannot be written: no letter and no emoticon arrives in pieces.
TEST_F(ChatTest, ALineIsHeardAsItWasWritten) {
  // Takes the letter as a string, because it may be several bytes long.
  const auto times = [](size_t count, const std::string& letter) {
    std::string text;
    while (count-- > 0) text += letter;
    return text;
  };
  // The limit is 200 bytes, not letters. An "ä" has two, so 100 fit and leave no room for an
  // emoticon. A face has four: 1 + 49 * 4 is 197, and neither another face nor the five bytes of
  // "[#15]" fit. After 195 letters the code just fits, after 196 it would need 201 and is left out
  // whole.
  const std::pair<std::string, std::string> cases[] = {
      {times(150, "ä"), times(100, "ä")},
      {"a" + times(60, "\U0001F600"), "a" + times(49, "\U0001F600")},
      {times(195, "a"), times(195, "a") + "[#15]"},
      {times(196, "a"), times(196, "a")},
  };
  enterOpenCity();
  Player& ann = otherPlayer("Ann");
  enter(ENTRY_CHAT);
  for (const auto& [typed, heard] : cases) {
    write("chat_input_txt", typed);
    pickEmoticon();
    tap("send_btn");
    EXPECT_EQ(lastHeardBy(ann), heard);
  }
}

TEST_F(ChatTest, TheLongestAndTheNastiestLinesLeaveTheChannelWhole) {
  enterOpenCity();
  Player& troll = otherPlayer(widestName());
  std::string emoticons;
  for (int i = 1; i <= chat::kEmoticons; ++i) emoticons += chat::emoticonCode(i);
  for (int i = 0; i < 55; ++i) {
    // The server refuses somebody who sends too many lines at once, as
    // WhatNobodyHasHeardComesBackToTheField shows. The clock moves on so that each of these is
    // accepted.
    eng::clock().advance(1);
    accepted(troll, say(vmsg::CHAT_CHANNEL_WORLD, "Line " + std::to_string(i)));
  }
  for (const std::string& text :
       {std::string(300, 'W'), emoticons, std::string("</txt><br/>%s%n &#1; \xEF\xBF\xBF"),
        std::string("End")})
    accepted(troll, say(vmsg::CHAT_CHANNEL_WORLD, text));
  game.waitFor([] { return the<ChatControl>().getChatObj().getWorldMsgs().size() == 50; }, 20);
  enter(ENTRY_CHAT);
  // Signs of a format and pieces of markup must come through as plain text, neither filled in nor
  // taken for elements.
  EXPECT_THAT(shown(), HasSubstr("%s%n"));
  EXPECT_THAT(shown(), testing::EndsWith("End"));
  // 55 numbered lines and four special ones make 59, and the channel keeps 50. So the numbers 0 to
  // 8 have gone, and 8 is the last of them. No other line contains this text, as the numbers end
  // at 54.
  EXPECT_THAT(shown(), testing::Not(HasSubstr("Line 8")));
  game.savePicture("chat_full.png");
}

TEST_F(ChatTest, OnAPhoneTheKeyboardWaitsForATapOnTheField) {
  enterOpenCity();
  // Without a listener for the keys the client behaves as on a phone. Then neither the opening of
  // the panel nor the sending of a line may make the field take the input.
  eng::keys().setListener(nullptr);
  enter(ENTRY_CHAT);
  EXPECT_FALSE(eng::textInput().receiver());
  write("chat_input_txt", "Hello");
  tap("send_btn");
  EXPECT_FALSE(eng::textInput().receiver());
}

TEST_F(ChatTest, APrivateLineIsAnnouncedAndAnsweredToItsSender) {
  enterOpenCity();
  Player& ann = otherPlayer("Ann");
  Player& bob = otherPlayer(widestName());
  accepted(ann, whisper(me(), "Are you there? [#3]"));
  settle();
  game.savePicture("chat_announced.png");
  enter(ENTRY_SECRET_CHAT);
  // The panel opens on Ann's talk, and with that her line counts as seen.
  EXPECT_FALSE(the<ChatControl>().isNotifySecretChat());

  // The talk with her goes on; he waits.
  accepted(bob, whisper(me(), std::string(rules::kLongestChatLine, 'W')));
  settle();
  // Bob's whisper has arrived, yet the open list does not show him. He appears when the panel is
  // opened again, further down.
  EXPECT_THAT(column("player_list", "name_txt"), ElementsAre("Ann"));
  write("chat_input_txt", "Yes! I was just about to try the next stage. Will you come along?");
  tap("send_btn");
  EXPECT_THAT(lastHeardBy(ann), HasSubstr("come along"));
  // Empty means that he has heard nothing: the answer went to Ann alone, though Bob wrote last.
  EXPECT_EQ(lastHeardBy(bob), "");
  accepted(ann, whisper(me(), "k"));
  settle();
  game.savePicture("chat_private.png");

  tap("close_btn");
  enter(ENTRY_SECRET_CHAT);
  EXPECT_THAT(column("player_list", "name_txt"), ElementsAre("Ann", widestName()));
  tap(row("player_list", "name_txt", widestName()));
  EXPECT_EQ(shown(), std::string(rules::kLongestChatLine, 'W'));
  accepted(ann, whisper(me(), "Are you coming?"));
  settle();
  // Now the other talk is open, so her line is news again. Choosing her row takes the mark away.
  EXPECT_TRUE(the<ChatControl>().isNotifySecretChat());
  tap(row("player_list", "name_txt", "Ann"));
  EXPECT_FALSE(the<ChatControl>().isNotifySecretChat());

  tap(row("player_list", "name_txt", widestName()));
  tap("expression_btn");
  game.savePicture("chat_private_long.png");
}

TEST_F(ChatTest, StrangersChangeNeitherThePartnerNorWhomTheDraftIsFor) {
  enterOpenCity();
  Player& ann = otherPlayer("Ann");
  accepted(ann, whisper(me(), "Where shall we meet?"));
  settle();
  enter(ENTRY_SECRET_CHAT);
  // An unfinished draft, with a space at its end, to which the second half is added later.
  write("chat_input_txt", "At the ");
  // These are more than the 20 partners that ChatObj keeps. Ann has been silent longest and would
  // be the one to make room, but her talk is open and must outlast them.
  for (int i = 0; i < 25; ++i)
    accepted(otherPlayer("Stranger" + std::to_string(i)), whisper(me(), "Cheap gold!"));
  settle();
  EXPECT_EQ(shown(), "Where shall we meet?");
  // This adds to the draft instead of replacing it, so she hears "At the gate" as one line.
  write("chat_input_txt", "gate");
  tap("send_btn");
  EXPECT_EQ(lastHeardBy(ann), "At the gate");

  write("chat_input_txt", "Don't tell anybody");
  tap("close_btn");
  enter(ENTRY_SECRET_CHAT);
  tap(row("player_list", "name_txt", "Stranger24"));
  // The draft was meant for Ann. It must not stand in the field when the talk with somebody else
  // is opened.
  EXPECT_EQ(game.textOf("chat_input_txt"), "");
}

TEST_F(ChatTest, WhatNobodyHasHeardComesBackToTheField) {
  constexpr char kLine[] = "Is anybody there?";
  enterOpenCity();
  Player& ann = otherPlayer("Ann");
  accepted(ann, whisper(me(), "Bye!"));
  settle();
  // She was there for her own whisper, so the talk exists, but whatever he answers now finds
  // nobody.
  ann.leave();
  // Both panels are held by their base, so one table can name either of them.
  BasePanel& world = the<ChatControl>().getChatPanel();
  BasePanel& whispers = the<ChatControl>().getSecretChatPanel();
  const auto answer = [this] { settle(); };
  const auto cut = [this] { cutLink(); };
  const auto comeBack = [this] { reconnect(); };
  // Ten lines go out past the field and use up what the server allows. The line in the field is
  // then the one refused.
  const auto talkTooFast = [] {
    for (int line = 0; line < 10; ++line)
      the<ChatControl>().sendChatRqst(vmsg::CHAT_CHANNEL_WORLD, "Hello");
  };
  // In each case "before" runs when the line is written but not yet sent, and "after" lets the
  // answer or the link arrive. The checks are the same for all of them.
  const struct {
    const char* name;
    BasePanel& panel;
    std::function<void()> before, after;
  } mishaps[] = {
      {"nobody is there", whispers, [] {}, answer},
      {"a whisper without a link", whispers, cut, comeBack},
      {"a line without a link", world, cut, comeBack},
      {"too many lines", world, talkTooFast, answer},
  };
  for (const auto& mishap : mishaps) {
    SCOPED_TRACE(mishap.name);
    mishap.panel.open();
    write("chat_input_txt", kLine);
    mishap.before();
    game.hit("Return");
    mishap.after();
    // Not every mishap has to open a dialog, so it is closed only if it is there.
    if (game.has("CommonDialog")) tap("CommonDialog/yes_btn");
    // The line may not look as if it had been said, and he must not have to write it again.
    EXPECT_THAT(shown(), testing::Not(HasSubstr(kLine)));
    EXPECT_EQ(game.textOf("chat_input_txt"), kLine);
    game.savePicture("chat_refused.png");
    // The next case writes into the same kind of field, and writing adds to what stands there.
    dynamic_cast<eng::ui::TextField&>(*game.find("chat_input_txt")).setText("");
    closePanels();
  }

  // He has written on meanwhile.
  whispers.open();
  write("chat_input_txt", kLine);
  // The refusal is held back until he has typed something new.
  game.keepInStep([] {});
  game.hit("Return");
  game.type("Well, then");
  game.keepInStep([this] { stepServer(); });
  settle();
  tap("CommonDialog/yes_btn");
  // The refused line must wait: it may not overwrite or join the newer text.
  EXPECT_EQ(game.textOf("chat_input_txt"), "Well, then");
  // Ann comes back, so the newer text is heard.
  otherPlayer(ann.uin);
  tap("send_btn");
  EXPECT_EQ(shown(), "Bye!Well, then");
  // Only now, with the field free again, does the refused line return to it.
  EXPECT_EQ(game.textOf("chat_input_txt"), kLine);
}

TEST_F(ChatTest, AFriendsRowOpensATalkAndARivalAnswers) {
  enterOpenCity([](Role& role) { role.add_friends(server::rivalUin(5)); });
  enter(ENTRY_FRIENDS);
  // The second button of a friend's row opens the talk with him and closes the friends panel.
  tap(buttonOf("Wild Wren", "btn_two"));
  EXPECT_FALSE(game.has("FriendPanelUI"));
  EXPECT_EQ(shown(), "");
  write("chat_input_txt", "Hi");
  tap("send_btn");
  // His line and the rival's answer are two labels, joined without a gap.
  EXPECT_THAT(shown(), testing::StartsWith("HiNo time"));
}

TEST(ChatMarkupTest, ALineShowsAsTypedButForItsEmoticons) {
  // Codes from 1 to 24 turn into pictures, while 25, 0 and x stay as typed. In "[#[#2]" the first
  // two signs are text and the search starts again at the second bracket. Markup typed by a player
  // comes back letter for letter. Control signs, broken UTF-8 and the noncharacter U+FFFE vanish,
  // but a whole "ä" stays.
  const std::pair<std::string, std::string> cases[] = {
      {"a[#3]b", "a(ani/e_3.jpg)b"},
      {"[#24][#1]", "(ani/e_24.jpg)(ani/e_1.jpg)"},
      {"[#25][#0][#x][#[#2]", "[#25][#0][#x][#(ani/e_2.jpg)"},
      {"<br/>&amp;'\"]]>", "<br/>&amp;'\"]]>"},
      {"a\x01\n\xFF\xC3z\xEF\xBF\xBE\xC3\xA4", "az\xC3\xA4"},
  };
  for (const auto& [typed, expected] : cases) {
    std::string read;
    eng::MarkupEvents events;
    // The text may come in several pieces, so they are added up. Emoticons are put between them in
    // round brackets, which keeps their place in the line visible.
    events.characters = [&](const std::string& text) { read += text; };
    events.begin = [&](const std::string& element, const auto& attributes) {
      if (element == "anim") read += "(" + attributes.at("src") + ")";
    };
    // The root element is there because the parser wants one element around everything. The name
    // contains signs of the markup too, so it has to be escaped just like the line.
    EXPECT_TRUE(eng::parseMarkup("<r>" + chat::channelMarkup("<O'Hara", typed) + "</r>", events));
    EXPECT_EQ(read, "[<O'Hara]: " + expected);
  }
}

TEST(ChatProxyTest, WhatComesWithAnErrorIsNotSaid) {
  vmsg::VLogicSvr2CliMsg news;
  auto& said = *news.mutable_chatrespond()->mutable_chatmsgnotify();
  said.set_channeltype(vmsg::CHAT_CHANNEL_WORLD);
  said.add_chatinfos()->set_msgcontent("Hi");
  ChatProxy proxy;
  proxy.DoRsp(news);
  // Touching the field is enough to make it present in the message, even with nothing in it. The
  // same line is then handed over again and must not be added.
  news.mutable_errmsg();
  proxy.DoRsp(news);
  EXPECT_EQ(the<ChatControl>().getChatObj().getWorldMsgs().size(), 1u);
}

TEST(ChatObjTest, TheQuietestPartnerMakesRoomAndANameOutlastsItsLines) {
  ChatObj chat;
  // The first number says whose talk it is, the second who wrote the line. They differ when the
  // line is not the partner's own.
  const auto hear = [&](uint32_t partner, uint32_t sender) {
    vmsg::CSChatInfo line;
    line.set_senderuin(sender);
    line.set_sendernick(std::to_string(sender));
    chat.pushSecretMsg(partner, line);
  };
  for (uint32_t partner = 1; partner <= 20; ++partner) hear(partner, partner);
  // The first partner speaks again and is no longer the quietest. That is now number 2, who has to
  // go when number 21 arrives, and the count stays at 20.
  hear(1, 1);
  hear(21, 21);
  EXPECT_THAT(chat.getSecretMsgs(2), IsEmpty());
  EXPECT_EQ(chat.getPlayers().size(), 20u);

  // With his own two lines the talk would have 62, and it keeps 50. So nothing that partner 1
  // wrote is left, and yet he must go by his own name and not by that of sender 99.
  for (int i = 0; i < 60; ++i) hear(1, 99);
  EXPECT_EQ(chat.getSecretMsgs(1).size(), 50u);
  EXPECT_EQ(chat.getPlayers().front().name, "1");
}

}  // namespace
