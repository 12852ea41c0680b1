// A turn happens whole or not at all, and everybody hears what it has changed.
#include "Classes/CfgMaster/ExpCfgMaster.h"
#include "server/ZoneState.pb.h"
#include "server/roles/Awards.h"
#include "server/roles/Mails.h"
#include "server/roles/Progress.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

using namespace vmsg;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

constexpr char kSomeField[] = "\xC0\x3E\x01";  // number 1000, which no feature takes

// The client shows how the hero has grown from the values that it still holds: those come later.
TEST_F(WorldTest, EachChangeIsPushedOnceAndTheHerosValuesAfterHisLevel) {
  // Coins and the item are each given twice within the turn, yet each kind of news may come just
  // once.
  Player& max = join("Max");
  max.change([](Role& role) {
    sendMail(role, "Hello", "");
    give(role, {{THING_FRAGMENT, 1001, 1}, {THING_WEAPON, 210, 1}, item(1), item(1)});
    give(role, {gold(1), coins(1), coins(2), experience(500)});
    role.mutable_player()->set_viplv(1);
  });
  const std::vector<uint32_t> heard = max.heard();
  for (const uint32_t change :
       {CMD_PLAYER_FIGHT_POWER_NOTIFY, CMD_PLAYER_LEVEL_UP_NOTIFY, CMD_PLAYER_COIN_NOTIFY,
        CMD_GOLD_NOTIFY, CMD_PLAYER_VIP_NOTIFY, CMD_PLAYER_MANUAL_NOTIFY, CMD_BAG_CHANGED_NOTIFY,
        CMD_WEAPON_QUERY_BAG, CMD_FRAGMENT_QUERY_BAG, CMD_PLAYER_QUERY_DETAIL,
        CMD_MAIL_CHANGED_NOTIFY})
    EXPECT_EQ(std::ranges::count(heard, change), 1) << CS_CMD_ID_Name(change);
  // News that is missing would get the place behind the last one; the counts above rule that out.
  const auto placeOf = [&](uint32_t news) {
    return std::ranges::find(heard, news) - heard.begin();
  };
  for (const uint32_t growth : {CMD_PLAYER_FIGHT_POWER_NOTIFY, CMD_PLAYER_LEVEL_UP_NOTIFY})
    EXPECT_LT(placeOf(growth), placeOf(CMD_PLAYER_QUERY_DETAIL)) << CS_CMD_ID_Name(growth);
  // The notice carries the total that is stored after the turn, not the amount that was given.
  EXPECT_EQ(max.last(CMD_PLAYER_COIN_NOTIFY).playerrespond().playercoinnotify(),
            max.role().player().coin());

  max.forget();
  // What is given and taken back within one turn leaves the role as it was, so there is nothing to
  // tell.
  max.change([](Role& role) {
    give(role, coins(5));
    take(role, coins(5));
  });
  EXPECT_THAT(max.heard(), IsEmpty());
}

TEST_F(WorldTest, PowerComesBeforeTheReplyWhichIsNotToldTwice) {
  Player& max = join("Max", [](Role& role) {
    // One point short of the next level, so that the reward for the first task lifts him over it.
    give(role, experience(the<ExpCfgMaster>().getExpCfgByID(1)->exp() - 1));  // all but a level
  });
  max.ask(CMD_TASK_RECEIVE);
  max.ask(CMD_TASK_COMMIT);
  // Each ask() empties the inbox first, so this holds what the commit alone has brought.
  const std::vector<uint32_t> heard = max.heard();
  // Taking the first three of a shorter span would be undefined, hence the ASSERT.
  ASSERT_GE(heard.size(), 3u);
  EXPECT_THAT(std::span(heard).first(3), ElementsAre(CMD_PLAYER_FIGHT_POWER_NOTIFY,
                                                     CMD_PLAYER_LEVEL_UP_NOTIFY, CMD_TASK_COMMIT));
  EXPECT_THAT(heard, Not(Contains(CMD_TASK_NOTIFY)));

  // This time the task is fulfilled by a change outside any request. No reply can tell him, so the
  // notice has to.
  max.ask(CMD_TASK_RECEIVE);
  max.change([](Role& role) { role.mutable_player()->set_newestwarmapid(1); });
  EXPECT_EQ(max.last(CMD_TASK_NOTIFY).taskrespond().taskstatnotify().taskstat(), TASK_COMMITTABLE);
}

TEST_F(WorldTest, AReceivableTaskIsToldAgainWithEachLevel) {
  Player& max = join("Max");
  max.forget();
  max.change([](Role& role) { role.mutable_player()->set_level(role.player().level() + 1); });
  const std::vector<uint32_t> heard = max.heard();
  EXPECT_LT(std::ranges::find(heard, CMD_PLAYER_LEVEL_UP_NOTIFY),
            std::ranges::find(heard, CMD_TASK_NOTIFY));
  // A missing notice would be found at the end and pass the comparison above, so its presence is
  // checked by itself.
  EXPECT_THAT(heard, Contains(CMD_TASK_NOTIFY));
}

TEST_F(WorldTest, SeveralRolesAndTheZoneChangeTogetherOrNotAtAll) {
  Player& max = join("Max");
  Player& ruby = join("Ruby");
  Player& away = join("Away");
  // With her link lost, her role can still be changed by a turn, but no news can reach her.
  away.leave();
  const uint64_t before = max.role().player().coin();
  // Touches all that a turn can leave behind: three roles, the zone, notices to single players and
  // an announcement. It runs before each failure, so there is always something to undo.
  const auto share = [&](Turn& turn) {
    for (const uint32_t uin : {max.uin, ruby.uin, away.uin}) give(turn.roleOf(uin), coins(1));
    turn.zone().MergeFromString(kSomeField);
    turn.noticeTo(ruby.uin, CMD_CHAT_SEND);
    turn.noticeTo(away.uin, CMD_CHAT_SEND);
    turn.announce(4, {"Max", "1"});
  };

  // Each entry spoils the turn in a different way. The second sets a bit above the lower 32: for a
  // uin of 5 it asks for 4294967301, which would become 5 again, a valid role, if it were cut to
  // 32 bits.
  const std::function<void(Turn&)> failures[] = {
      [&](Turn& turn) { take(turn.roleOf(ruby.uin), gold(1'000'000)); },
      [&](Turn& turn) { turn.roleOf(uint64_t{1} << 32 | max.uin); },
      [&](Turn& turn) { turn.announce(4, {std::string(16'384, 'x')}); },
      [&](Turn& turn) { turn.noticeToAll(CMD_ERROR).mutable_errmsg(); },
      [&](Turn& turn) { turn.roleOf(away.uin).add_mails(); },  // could not be read again
  };
  for (const auto& fail : failures) {
    EXPECT_FALSE(world().run([&](Turn& turn) {
      share(turn);
      fail(turn);
    }));
    // Neither the role, the zone nor Ruby's inbox may show a trace of the failed turn.
    EXPECT_EQ(max.role().player().coin(), before);
    EXPECT_THAT(store().zone().unknown_fields(), IsEmpty());
    EXPECT_THAT(ruby.heard(), IsEmpty());
  }

  EXPECT_TRUE(world().run(share));
  // Max's coins serve as the measure for Away too, as both began as the same kind of new role.
  EXPECT_EQ(away.role().player().coin(), before + 1);
  // The parser keeps a field that it does not know, and it has to survive storing unchanged.
  EXPECT_EQ(store().zone().unknown_fields(), kSomeField);
  EXPECT_THAT(max.heard(), ElementsAre(CMD_PLAYER_COIN_NOTIFY, CMD_SERVER_NOTIFY));
  // Changed values come first, then the notices, then the announcement. Max gets the same without
  // the chat, which was addressed to others.
  EXPECT_THAT(ruby.heard(), ElementsAre(CMD_PLAYER_COIN_NOTIFY, CMD_CHAT_SEND, CMD_SERVER_NOTIFY));
  // An announcement goes to many, but its head names the one who receives it.
  EXPECT_EQ(ruby.last(CMD_SERVER_NOTIFY).msg_head().uid(), ruby.uin);
  EXPECT_THAT(away.heard(), IsEmpty());
}

// The list that goes out for a new friend brings those on it up to date.
TEST_F(WorldTest, RolesThatOnlyNewsHaveLookedUpAreSavedWhateverTheirNumbers) {
  const auto tire = [](Role& role) { take(role, stamina(3)); };
  // Ann joins before Max and Zoe after him, so that their numbers lie on both sides of his.
  const uint32_t low = join("Ann", tire).uin;
  Player& max = join("Max");
  const uint32_t high = join("Zoe", tire).uin;
  max.change([&](Role& role) { role.add_friends(low); });
  // One point returns every 360 seconds, so 400 seconds bring back one of the three: 97 becomes
  // 98.
  advance(400);
  max.change([&](Role& role) { role.add_friends(high); });
  // Reads the store, so a refill that was only worked out for the list and not saved would show
  // 97.
  for (const uint32_t uin : {low, high}) EXPECT_EQ(held(*store().load(uin), THING_MANUAL), 98u);
}

TEST_F(WorldTest, MidnightClearsWhatIsCountedByTheDay) {
  // Enough gold that only the daily limit can end the purchases below.
  Player& max = join("Max", [](Role& role) { give(role, gold(10'000)); });
  max.ask(CMD_PLAYER_SIGN_IN);
  while (!max.refusal(CMD_PLAYER_BUY_MANUAL)) continue;
  // The loop ends with the first refusal: three purchases went through and the fourth did not.
  EXPECT_EQ(countedToday(max.role(), DAILY_TARGET_BUY_MANUAL), 3u);

  // Stops at the last second of the day, when the limits still hold. One second later both
  // requests are accepted and the count starts again at 1.
  advance(midnightOf(today() + 1) - now() - 1);
  EXPECT_EQ(max.refusal(CMD_PLAYER_SIGN_IN), Reason::TOMORROW);
  EXPECT_EQ(max.refusal(CMD_PLAYER_BUY_MANUAL), Reason::TOMORROW);
  advance(1);
  max.ask(CMD_PLAYER_SIGN_IN);
  EXPECT_EQ(max.ask(CMD_PLAYER_BUY_MANUAL).playerrespond().buymanual_rsp().buycnt(), 1u);
}

TEST_F(WorldTest, DaysFollowTheMachinesZoneWithoutGaps) {
  // The clock stands still here; only the zone changes, and with it the time of day.
  setenv("TZ", "UTC0", 1);
  const int64_t inGreenwich = timeOfDay();
  setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);  // with summer time
  // The test's day in early October still has summer time, two hours ahead of UTC. The remainder
  // covers the case that this passes midnight.
  EXPECT_EQ(timeOfDay(), (inGreenwich + 2 * 60 * 60) % kSecondsOfDay);
  // 800 days are more than two years, so days of 23 and of 25 hours are both among them. The
  // second before a midnight has to belong to the day before.
  for (int64_t day = today(), end = day + 800; day < end; ++day) {
    ASSERT_EQ(dayOf(midnightOf(day)), day);
    ASSERT_EQ(dayOf(midnightOf(day) - 1), day - 1);
  }
  // By January the zone is only one hour ahead, so midnight must be found with the offset of that
  // day and not with today's.
  advance(midnightOf(20'089) + 90 - now());  // New Year 2025
  EXPECT_EQ(timeOfDay(), 90);
  // A Wednesday.
  EXPECT_EQ(weekdayOf(today()), 3);
}

TEST_F(WorldTest, StaminaComesBackUntilItIsFull) {
  Player& max = join("Max", [](Role& role) { take(role, stamina(3)); });
  const auto state = [&max] {
    const auto answer = max.ask(CMD_PLAYER_QUERY_MANUAL).playerrespond().querymanual_rsp();
    return std::pair(answer.remainmanual(), answer.updateremaintime());
  };
  advance(400);
  // 40 seconds of the second point's 360 have gone by, which leaves 320.
  EXPECT_EQ(state(), std::pair(98u, 320));
  advance(10);
  max.ask(CMD_GOLD_QUERY);
  EXPECT_THAT(max.heard(), ElementsAre(CMD_GOLD_QUERY)) << "a running countdown is no news";
  // When the clock goes back, the points he has stay, and the wait for the next one starts over at
  // 360 instead of lasting a day longer.
  advance(-kSecondsOfDay);
  EXPECT_EQ(state(), std::pair(98u, 360));
  advance(kSecondsOfDay);
  EXPECT_EQ(state(), std::pair(100u, 0));
}

TEST_F(WorldTest, NothingWaitsForAClockThatWasSetBack) {
  constexpr int64_t kYear = 365 * kSecondsOfDay;
  // All that follows is stamped with a time that lies a year ahead once the clock is set back.
  advance(kYear);
  Player& max = join("Max");
  Request request;
  for (const auto type : {LOTTERY_COIN_SINGLE, LOTTERY_GOLD_SINGLE}) {
    request.mutable_playerrequest()->mutable_weaponlot_rqst()->set_type(type);
    max.ask(CMD_PLAYER_LOTTERY_DRAW, request);
  }
  max.change([](Role& role) { role.set_arena_cool_down_end(now() + 60); });
  max.ask(CMD_ARENA_QUERY_STORE);
  max.ask(CMD_PLAYER_QUERY_BLACK_MARKET);
  max.ask(CMD_ENDLESS_START);

  // From here on the stamps of the draws, the cool down, the goods, the market and the run lie in
  // the future.
  advance(-kYear);
  auto& run = *request.mutable_infiniterequest()->mutable_infiniteend_rqst();
  run.set_wavecnt(9);
  run.set_coin(500);
  run.set_packagecnt(0);
  run.set_score(0);
  run.set_evolutioncnt(0);
  const uint64_t coins = max.role().player().coin();
  max.ask(CMD_ENDLESS_END, request);
  // The run began "later" than it ends, and its coins are still paid in full.
  EXPECT_EQ(max.role().player().coin(), coins + 500);
  request.mutable_couponrequest()->mutable_claimspringpkgrqst()->set_day(1);
  max.ask(CMD_COUPON_CLAIM_SPRING_PACKAGE, request);
  // The rest is held to 60 seconds; a plain difference would give a year and 60 seconds.
  EXPECT_EQ(max.ask(CMD_ARENA_QUERY).arenarespond().arenaqueryrsp().remainfightcd(), 60u);
  const auto goodsTime = [&max] {
    return max.ask(CMD_ARENA_QUERY_STORE).arenarespond().storequeryrsp().lastrefreshtime();
  };
  EXPECT_EQ(goodsTime(), now());
  const auto marketsRest = [&max] {
    const auto answer = max.ask(CMD_PLAYER_QUERY_BLACK_MARKET).playerrespond();
    return answer.queryblackmarket_rsp().remaintime();
  };
  const uint32_t rest = marketsRest();
  advance(60);
  // The market's countdown runs again, instead of standing still until the old stamp is reached.
  EXPECT_EQ(marketsRest(), rest - 60);

  const int mails = max.role().mails_size();
  // Two days in one jump bring a single mail.
  advance(2 * kSecondsOfDay);
  EXPECT_EQ(max.role().mails_size(), mails + 1) << "the award for his ranks";
  // Passes the same evening a second time, which must not bring the award again.
  for (const int64_t days : {-1, 1}) {
    advance(days * kSecondsOfDay);
    max.ask(CMD_PLAYER_QUERY_LOTTERY);
  }
  EXPECT_EQ(max.role().mails_size(), mails + 1) << "once for each evening";
  EXPECT_EQ(goodsTime(), now());
  const auto lottery = max.ask(CMD_PLAYER_QUERY_LOTTERY).playerrespond().queryweaponlot_rsp();
  EXPECT_EQ(lottery.normallotremaintime(), 0u);
  EXPECT_EQ(lottery.advancelotremaintime(), 0u);
}

TEST_F(WorldTest, ARoleThatIsTakenOverLeavesOnce) {
  struct Relives {
    int count = 0;
  };
  Player& first = join("Max");
  first.session.memory.of<Relives>().count = 2;
  Player& second = logIn("Max");
  // Set by hand, because logIn() leaves a player without a role.
  second.uin = first.uin;
  Request login;
  login.mutable_playerrequest()->mutable_rolelogin_rqst()->set_uin(first.uin);
  // A day passes before the takeover, and still the login reply is all that the second player
  // hears.
  advance(kSecondsOfDay);
  second.ask(CMD_PLAYER_ROLE_LOGIN, login);
  EXPECT_THAT(second.heard(), ElementsAre(CMD_PLAYER_ROLE_LOGIN));
  // What the session remembered of the role is dropped when another session takes it over.
  EXPECT_EQ(first.session.memory.of<Relives>().count, 0);
  EXPECT_EQ(first.refusal(CMD_GOLD_QUERY), Reason::LOG_IN_AGAIN);

  // News of the role now goes to the new session.
  second.change([](Role& role) { give(role, coins(1)); });
  EXPECT_THAT(second.heard(), Contains(CMD_PLAYER_COIN_NOTIFY));
}

}  // namespace
}  // namespace server
