// The server's rules for mails, rankings, friends, chat and guilds, without a game.

#include <gmock/gmock.h>

#include "server/Clock.h"
#include "server/Limits.h"
#include "server/ZoneState.pb.h"
#include "server/roles/Mails.h"
#include "server/roles/Progress.h"
#include "server/roles/Rivals.h"
#include "tests/player/Belongings.h"
#include "tests/player/Requests.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

using namespace asks;
using testing::IsEmpty;

// Applying to guild 1 makes the applicant a member at once, while an application to guild 2 waits
// to be admitted. The test of applicants relies on this difference.
constexpr uint64_t kOpenArms = 1;
constexpr uint64_t kNightOwls = 2;

class RulesTest : public WorldTest {
protected:
  // The chairman must have founded his guild before this, since its id is read from his role.
  // Membership then takes both steps, the application and his consent.
  Player& member(const std::string& name, Player& chairman) {
    Player& player = join(name, makeRich);
    accepted(player, applyTo(chairman.role().player().guildid()));
    accepted(chairman, admit(player.uin));
    return player;
  }

  // Joins the bytes of the zone and of all roles, so that comparing two such strings shows a
  // change anywhere in the store.
  std::string allThatIsStored() {
    std::string bytes = store().zone().SerializeAsString();
    for (const Role& role : store().all()) bytes += role.SerializeAsString();
    return bytes;
  }

  // An empty optional equals no Reason, so a request that goes through fails the comparison just
  // as a wrong reason does.
  static std::optional<Reason> refusalOf(Player& player, const Ask& ask) {
    return player.refusal(ask.command, ask.request);
  }
  // Asks anew at each call, so the answer reflects the requests made just before it.
  static vmsg::CSFriendQueryRsp friendsOf(Player& player) {
    return player.ask(vmsg::CMD_FRIEND_QUERY).friendrespond().friendqueryrsp();
  }
};

// The setup gives the cases something real to be refused: two officers of equal rank, a waiting
// application, one friendship with a gift in it, one unanswered friend request and one player who
// is away.
TEST_F(RulesTest, NobodyCanDoWhatHeMayNot) {
  Player& chief = join("Chief", makeRich);
  const uint64_t guild = foundGuild(chief, "The Band");
  Player& officer = member("Officer", chief);
  Player& second = member("Second", chief);
  Player& plain = member("Plain", chief);
  Player& stranger = join("Stranger");
  Player& away = join("Away", makeRich);
  for (const Player* const each : {&officer, &second})
    accepted(chief, appoint(each->uin, vmsg::GUILD_OFFICER));
  // This application stays open, so a plain member who admits the stranger is refused for his rank
  // and not because nobody applied.
  accepted(stranger, applyTo(guild));
  accepted(chief, befriend("Plain"));
  accepted(plain, accept(chief.uin));
  // Serves two cases: a second gift on the same day is refused, and plain has a gift from chief
  // that he could collect. An id that is right in its low 32 bits but has a high word must
  // therefore not be cut down to chief's uin.
  accepted(chief, giveStamina(plain.uin));
  accepted(stranger, befriend("Chief"));
  away.leave();

  const struct {
    const char* what;
    Player& who;
    Ask ask;
    Reason reason;
  } cases[] = {
      {"another's mail", plain, takeMail(uint64_t{chief.uin} << 32 | 1), Reason::FAILED},
      {"oneself as a friend", plain, befriend("Plain"), Reason::FAILED},
      {"a friend again", plain, befriend("Chief"), Reason::FRIENDS_ALREADY},
      {"an unknown name", plain, befriend("Nobody"), Reason::NO_SUCH_PLAYER},
      {"accepting one's own request", stranger, accept(chief.uin), Reason::FAILED},
      {"ending no friendship", stranger, unfriend(chief.uin), Reason::NO_SUCH_PLAYER},
      {"stamina for a stranger", chief, giveStamina(stranger.uin), Reason::NO_SUCH_PLAYER},
      {"stamina twice", chief, giveStamina(plain.uin), Reason::TOMORROW},
      {"a gift never given", chief, collect(plain.uin), Reason::FAILED},
      {"an id with a high word", plain, collect(1ull << 32 | chief.uin), Reason::FAILED},
      {"a guild's chat", stranger, say(vmsg::CHAT_CHANNEL_GUILD, "Hi"), Reason::NO_GUILD},
      {"an unknown channel", plain, say(4, "Hi"), Reason::FAILED},
      {"a line of nothing", plain, say(vmsg::CHAT_CHANNEL_WORLD, "\x01\n"), Reason::FAILED},
      {"a line to who is away", plain, whisper(away.uin, "Hi"), Reason::OFFLINE},
      {"founding when poor", stranger, found("Poor"), Reason::COIN},
      {"founding a taken name", stranger, found("The Band"), Reason::GUILD_NAME},
      {"founding an unfit name", stranger, found("A\nB"), Reason::NAME_UNFIT},
      {"founding as a member", plain, found("Mine"), Reason::HAVE_GUILD},
      {"applying as a member", plain, applyTo(kOpenArms), Reason::HAVE_GUILD},
      {"applying to no guild", stranger, applyTo(99), Reason::NO_SUCH_GUILD},
      {"looking in", stranger, {vmsg::CMD_GUILD_QUERY}, Reason::NO_GUILD},
      {"admitting oneself", stranger, admit(stranger.uin), Reason::NO_GUILD},
      {"a member reads applications", plain, {vmsg::CMD_GUILD_QUERY_REQUESTS}, Reason::MAY_NOT},
      {"a member admits", plain, admit(stranger.uin), Reason::MAY_NOT},
      {"kicking an equal", officer, kick(second.uin), Reason::MAY_NOT},
      {"kicking the chairman", officer, kick(chief.uin), Reason::MAY_NOT},
      {"kicking from another guild", chief, kick(rivalUin(2)), Reason::NO_SUCH_PLAYER},
      {"promoting oneself", plain, appoint(plain.uin, vmsg::GUILD_OFFICER), Reason::MAY_NOT},
      {"a second chairman", chief, appoint(plain.uin, vmsg::GUILD_CHAIRMAN), Reason::FAILED},
      {"an officer's notice", officer, postNotice("Mine"), Reason::MAY_NOT},
      {"an officer dismisses", officer, {vmsg::CMD_GUILD_DISMISS}, Reason::MAY_NOT},
      {"the chairman leaves", chief, {vmsg::CMD_GUILD_LEAVE}, Reason::MAY_NOT},
      {"impeaching who is there", officer, {vmsg::CMD_GUILD_IMPEACH}, Reason::CHAIRMAN_IS_HERE},
  };
  // Taken once, after the setup. As no refused request may store anything, the cases can share
  // their players and stand in any order; one that did store something would also fail those after
  // it.
  const std::string before = allThatIsStored();
  for (const auto& each : cases) {
    EXPECT_EQ(refusalOf(each.who, each.ask), each.reason) << each.what;
    // Compared inside EXPECT_TRUE, because EXPECT_EQ would print both long byte strings on a
    // failure.
    EXPECT_TRUE(allThatIsStored() == before) << each.what;
  }
}

// A bag without cells refuses the mail as a whole, and its things stay in it for a later try.
TEST_F(RulesTest, AMailIsEmptiedOnceAndOnlyWhenAllOfItFits) {
  Player& max = join("Max", [](Role& role) { role.mutable_bag()->set_capacity(0); });
  // A mail's id holds the uin of its owner in the high 32 bits and a number in the low ones. The
  // cast comes first so that the shift is done in 64 bits.
  const Ask take = takeMail(uint64_t{max.uin} << 32 | 1);
  EXPECT_EQ(refusalOf(max, take), Reason::BAG_FULL);
  EXPECT_TRUE(hasThingsToTake(max.role().mails(0)));

  max.change([](Role& role) { role.mutable_bag()->set_capacity(kBagCells); });
  accepted(max, take);
  // Taking from an emptied mail is no error. The coins counted below would show it if it paid
  // again.
  accepted(max, take);
  EXPECT_EQ(max.role().player().coin(), 2000u);
}

TEST_F(RulesTest, RankingsPayOnceHoweverManyEveningsHavePassed) {
  // With 1490 gold Max comes second in that ranking, which fixes the 5000 of the sum below.
  Player& max = join("Max", [](Role& role) { role.mutable_gold()->set_gold(1490); });
  max.leave();
  advance(3 * kSecondsOfDay);
  // Time moves on once more after the days have been paid for, which must not bring another mail.
  advance(60);
  // Mail 0 is there from the start, so one mail has come for three evenings. The assertion stops
  // the test before mails(1) could be read out of range.
  ASSERT_EQ(max.role().mails_size(), 2);
  // The second in gold, and the last of 31 in fight power.
  EXPECT_EQ(max.role().mails(1).things(0).attachcnt(), 5000u + 322u);
  EXPECT_THAT(store().load(rivalUin(29))->ranking_coins(), IsEmpty());
}

TEST_F(RulesTest, WhoAskEachOtherAreFriendsUntilOneEndsIt) {
  Player& max = join("Max");
  Player& ann = join("Ann");
  accepted(max, befriend("Ann"));
  // Asking again is accepted but adds nothing: Ann is told of 3 requests, the 2 she began with and
  // one from Max.
  accepted(max, befriend("Ann"));
  EXPECT_EQ(ann.last(vmsg::CMD_FRIEND_REQUESTS_NOTIFY).friendrespond().reqnumnotifyrsp(), 3u);
  // With his request waiting, asking him back makes them friends without a separate acceptance.
  // His request leaves her list, which goes from 3 to 2.
  accepted(ann, befriend("Max"));
  EXPECT_EQ(friendsOf(ann).adminreqlst_size(), 2);
  EXPECT_EQ(reached(max.role(), vmsg::MILESTONE_TARGET_FRIENDS), 1u);

  accepted(max, giveStamina(ann.uin));
  // Ending it from one side removes the friend from Ann's list as well, together with the gift she
  // had not collected.
  accepted(max, unfriend(ann.uin));
  EXPECT_THAT(friendsOf(ann).friendlst(), IsEmpty());
  EXPECT_THAT(friendsOf(ann).recvmanualuinlst(), IsEmpty());

  // Making up brings no second gift.
  accepted(max, befriend("Ann"));
  accepted(ann, accept(max.uin));
  // The note of whom Max gave stamina today outlasts the friendship, so a new one does not clear
  // it.
  EXPECT_EQ(refusalOf(max, giveStamina(ann.uin)), Reason::TOMORROW);
}

TEST_F(RulesTest, RivalsGiveEveryDayAndTenGiftsAreCollected) {
  Player& max = join("Max");
  // Requests go by name, so the rivals' names are read from the store. Rivals agree without being
  // asked twice, and their gifts can be collected at once.
  for (uint32_t rival = 0; rival < 11; ++rival)
    accepted(max, befriend(store().load(rivalUin(rival))->player().nick()));
  for (uint32_t rival = 0; rival < 10; ++rival) accepted(max, collect(rivalUin(rival)));
  EXPECT_EQ(max.role().player().remainmanual(), 120u);
  // The eleventh gift has not been collected, yet the list is empty: after ten, nothing more is
  // offered that day.
  EXPECT_THAT(friendsOf(max).recvmanualuinlst(), IsEmpty());
  EXPECT_EQ(refusalOf(max, collect(rivalUin(10))), Reason::TOMORROW);
  advance(kSecondsOfDay);
  EXPECT_EQ(friendsOf(max).recvmanualuinlst_size(), 11);
}

// The widest names and full lists make the answer to the friend query as long as it gets, so
// asking for it is itself part of the test.
TEST_F(RulesTest, TheFullestFriendListFitsAMessageAndTakesNoMore) {
  Player& max = join("Max", [](Role& role) { role.mutable_player()->set_viplv(10); });
  std::vector<uint32_t> uins;
  for (int i = 0; i < 215; ++i) {
    Player& other = join(widestName(i), [](Role& role) { role.mutable_player()->set_level(60); });
    uins.push_back(other.uin);
    // Players 160 to 214, 55 in all, ask Max while his list still has room. The first 160 are
    // written straight into his role afterwards and fill it.
    if (i >= 160) accepted(other, befriend("Max"));
    other.leave();
  }
  max.change([&](Role& role) {
    role.mutable_friends()->Add(uins.begin(), uins.begin() + 160);
    *role.mutable_stamina_gifts() = role.friends();
    *role.mutable_daily()->mutable_stamina_given() = role.friends();
  });
  EXPECT_EQ(friendsOf(max).adminreqlst_size(), kMostWaitingRequests);
  EXPECT_EQ(refusalOf(max, accept(uins.back())), Reason::FRIENDS_FULL);
  EXPECT_EQ(refusalOf(max, befriend("Tiny Tim")), Reason::FRIENDS_FULL);
}

TEST_F(RulesTest, ALineReachesItsChannelAndNobodyElse) {
  Player& max = join("Max", makeRich);
  foundGuild(max, "The Band");
  Player& ann = member("Ann", max);
  Player& bob = join("Bob");
  // Names those whom a line reached, in the fixed order Max, Ann, Bob and not in the order of
  // arrival. What Ann and Bob heard before is forgotten first, or an earlier line would count
  // again.
  const auto hearers = [&](const Ask& line) {
    ann.forget();
    bob.forget();
    accepted(max, line);
    std::string names;
    for (Player* const each : {&max, &ann, &bob}) {
      if (each->last(vmsg::CMD_CHAT_SEND).has_chatrespond()) names += each->role().player().nick();
    }
    return names;
  };
  EXPECT_EQ(hearers(say(vmsg::CHAT_CHANNEL_WORLD, "Hi")), "MaxAnnBob");
  EXPECT_EQ(hearers(say(vmsg::CHAT_CHANNEL_GUILD, "Hi")), "MaxAnn");
  EXPECT_EQ(hearers(whisper(bob.uin, "Hi")), "Bob");
  // Of the three lines sent, the one to the guild counts for this target.
  EXPECT_EQ(countedToday(max.role(), vmsg::DAILY_TARGET_GUILD_CHAT), 1u);
}

TEST_F(RulesTest, AnApplicantJoinsOneGuildAndOnlyWhileThereIsRoom) {
  Player& chief = join("Chief", makeRich);
  const uint64_t guild = foundGuild(chief, "The Band");
  Player& ann = join("Ann");
  Player& late = join("Late");
  // The first two applications wait and the third is granted at once, which withdraws the other
  // two.
  for (const uint64_t id : {guild, kNightOwls, kOpenArms}) accepted(ann, applyTo(id));
  EXPECT_EQ(refusalOf(chief, admit(ann.uin)), Reason::NO_APPLICATION) << "her application is gone";
  EXPECT_EQ(ann.role().player().guildid(), kOpenArms);
  EXPECT_THAT(ann.ask(vmsg::CMD_GUILD_QUERY_LIST).guildrespond().queryguildlstrsp().guildreqlst(),
              IsEmpty());

  Player& last = join("Last");
  // Both must apply before the guild fills up, since a full guild takes no applications.
  for (Player* const each : {&last, &late}) accepted(*each, applyTo(guild));
  // Adds 28 members, who make 29 with the chairman and leave one place of 30.
  for (int i = 1; i < 29; ++i) member(widestName(i), chief);
  // One request admits two. The first takes the last place and stays a member although the answer
  // is a refusal, so here a refusal does not mean that nothing changed.
  Ask both = admit(last.uin);
  both.request.mutable_guildrequest()->mutable_guildjoinreplyrqst()->add_joinuinlst(late.uin);
  EXPECT_EQ(refusalOf(chief, both), Reason::GUILD_FULL) << "as far as there was no room";
  EXPECT_EQ(last.role().player().guildid(), guild);
  EXPECT_EQ(late.role().player().guildid(), 0u);

  EXPECT_EQ(refusalOf(chief, admit(late.uin)), Reason::GUILD_FULL);
  EXPECT_EQ(refusalOf(join("Later"), applyTo(guild)), Reason::GUILD_FULL);
}

TEST_F(RulesTest, NamesAreFoundWhateverTheirCapitals) {
  Player& max = join("Max", makeRich);
  Player& upper = join("ANN");
  Player& ann = join("Ann");
  for (const char* const name : {"Ann", "anN", "Ann.S3"}) accepted(max, befriend(name));
  // Two requests are there from the start, so 3 on both sides means that the three spellings
  // reached both players, and neither of them twice.
  EXPECT_EQ(ann.role().friend_requests_size(), 3);
  EXPECT_EQ(upper.role().friend_requests_size(), 3);

  // Lowering ASCII letters is not enough here. The Greek name ends in a final sigma, whose capital
  // is that of the ordinary sigma, and the last pair writes the same letter once with a combining
  // mark and once as a single character.
  const std::pair<const char*, const char*> cases[] = {{"TheBand", "theBAND"},
                                                       {"Özil", "özil"},
                                                       {"Ёлка", "ёлка"},
                                                       {"Γιώργος", "ΓΙΏΡΓΟΣ"},
                                                       {"Zoe\u0308", "zoë"}};
  for (const auto& [name, asked] : cases) {
    Player& player = join(name, makeRich);
    accepted(max, befriend(asked));
    // New requests are added at the end, so the last one must be from Max.
    EXPECT_EQ(*player.role().friend_requests().rbegin(), max.uin) << asked;

    const uint64_t guild = foundGuild(player, name);
    Ask search{vmsg::CMD_GUILD_SEARCH};
    search.request.mutable_guildrequest()->mutable_guildsearchrqst()->set_searchname(asked);
    const Message answer = accepted(max, search);
    EXPECT_EQ(answer.guildrespond().guildsearchrsp().guildbrief().guildid(), guild) << asked;
  }
  // These bytes are not valid UTF-8, and they are answered like a name that nobody has.
  EXPECT_EQ(refusalOf(max, befriend("\xff\xc3")), Reason::NO_SUCH_PLAYER);
}

TEST_F(RulesTest, AChairmanIsReplacedAfterAWeekAway) {
  Player& chief = join("Chief", makeRich);
  foundGuild(chief, "The Band");
  Player& ann = member("Ann", chief);
  // The chairman is in the game during these nine days, so the week must count from his leaving
  // and not from his coming.
  advance(9 * kSecondsOfDay);
  chief.leave();
  // One second short of seven days he still counts as present; at exactly seven days he can be
  // replaced.
  advance(7 * kSecondsOfDay - 1);
  EXPECT_EQ(ann.refusal(vmsg::CMD_GUILD_IMPEACH), Reason::CHAIRMAN_IS_HERE);
  advance(1);
  ann.ask(vmsg::CMD_GUILD_IMPEACH);

  // Dismissing is the chairman's right, so that it works for Ann proves that she has taken his
  // place. The old chairman was still a member until then, and the two guilds of the start remain.
  ann.ask(vmsg::CMD_GUILD_DISMISS);
  EXPECT_EQ(chief.role().player().guildid(), 0u);
  EXPECT_EQ(store().zone().guilds_size(), 2);
}

}  // namespace
}  // namespace server
