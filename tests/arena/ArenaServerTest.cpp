// The arena's rules on the server.
#include <set>

#include "server/roles/Awards.h"
#include "server/roles/Progress.h"
#include "server/roles/Rivals.h"
#include "tests/arena/Duels.h"
#include "tests/player/Belongings.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

using namespace vmsg;

// Talks to the server as a client does, by requests, with no scene or screen. Each helper sends
// its query anew, so it shows the state of that moment, and the query itself may change the role,
// as the first one of a new day does.
class ArenaServerTest : public WorldTest {
protected:
  static CSArenaQueryRsp stateOf(Player& player) {
    return player.ask(CMD_ARENA_QUERY).arenarespond().arenaqueryrsp();
  }
  static CSArenaStroeInfo storeOf(Player& player) {
    return player.ask(CMD_ARENA_QUERY_STORE).arenarespond().storequeryrsp();
  }
  static auto recordsOf(Player& player) {
    return player.ask(CMD_ARENA_QUERY_RECORDS).arenarespond().recordrsp().recordlst();
  }
  // One who can be found.
  Player& veteran(const std::string& name) {
    return join(name, [](Role& role) {
      makeRich(role);
      role.set_arena_score(900);
    });
  }
};

TEST_F(ArenaServerTest, TheFirstFightLastsUntilItsEndAndIsPaidOnce) {
  Player& max = join("Max");
  // A newcomer is given a rival, not another player.
  const uint64_t opponent = findOpponent(max);
  EXPECT_TRUE(isRival(opponent));
  max.ask(CMD_ARENA_START_FIGHT, startAgainst(opponent));
  // Starting is not enough: the first fight counts as pending until its end is accepted.
  EXPECT_TRUE(stateOf(max).isfirstfight());
  // An end that names someone else is refused and does not use up the fight, for the right one is
  // accepted next.
  EXPECT_EQ(max.refusal(CMD_ARENA_END_FIGHT, endAgainst(opponent + 1, true)), Reason::FAILED);

  const auto gains = max.ask(CMD_ARENA_END_FIGHT, endAgainst(opponent, true)).arenarespond();
  EXPECT_EQ(gains.endfightrsp().coinchange(), 300);
  // The end closes the fight, so the same request sent again brings no second 300 coins.
  EXPECT_EQ(max.refusal(CMD_ARENA_END_FIGHT, endAgainst(opponent, true)), Reason::FAILED);
  const CSArenaQueryRsp state = stateOf(max);
  EXPECT_FALSE(state.isfirstfight());
  EXPECT_EQ(state.score(), 920u);
  EXPECT_EQ(state.arenamoney(), 10u);
  // The clock has not been moved since the end, so the full minute remains. Other tests advance by
  // 60 to get just past it.
  EXPECT_EQ(state.remainfightcd(), 60u);
  EXPECT_EQ(countedToday(max.role(), DAILY_TARGET_ARENA), 1u);
  EXPECT_EQ(reached(max.role(), MILESTONE_TARGET_ARENA_WINS), 1u);
  // The client has made the opponent up: nobody has lost, and there is no one to name.
  EXPECT_EQ(max.role().arena_records_size(), 0);
  // The protocol's uin has 64 bits and the store is asked with 32, hence the cast.
  EXPECT_EQ(store().load(static_cast<uint32_t>(opponent))->arena_records_size(), 0);
}

TEST_F(ArenaServerTest, OnlyWhoWasFoundIsFoughtOnceAndAfterTheCoolDown) {
  Player& max = join("Max", makeRich);
  const uint64_t former = findOpponent(max);
  // The second search replaces the first, so the former opponent may no longer be fought.
  const uint64_t opponent = findOpponent(max);
  EXPECT_NE(former, opponent);
  EXPECT_EQ(max.refusal(CMD_ARENA_START_FIGHT, startAgainst(former)), Reason::FAILED);
  fight(max, opponent, false);
  advance(60);
  // The minute has passed, so the cool-down is not the reason: one search is good for one fight.
  EXPECT_EQ(max.refusal(CMD_ARENA_START_FIGHT, startAgainst(opponent)), Reason::FAILED);

  fight(max, findOpponent(max), false);
  // Searching is allowed during the cool-down, only the start is refused.
  const uint64_t next = findOpponent(max);
  EXPECT_EQ(max.refusal(CMD_ARENA_START_FIGHT, startAgainst(next)), Reason::FAILED);
  const uint64_t before = held(max.role(), vmsg::THING_GOLD);
  max.ask(CMD_ARENA_CLEAR_COOLDOWN);
  max.ask(CMD_ARENA_CLEAR_COOLDOWN);  // it has run out: free
  EXPECT_EQ(held(max.role(), vmsg::THING_GOLD), before - 10);
  // Neither the refused start nor the clearing has used up the search.
  max.ask(CMD_ARENA_START_FIGHT, startAgainst(next));
}

TEST_F(ArenaServerTest, TenFightsADayAreFreeAndTenMoreAreSold) {
  Player& max = join("Max", makeRich);
  for (int each = 0; each < 10; ++each) {
    fight(max, findOpponent(max), true);
    // Without this the second fight would fail for the cool-down, and the daily limit would not be
    // reached.
    advance(60);
  }
  const uint64_t opponent = findOpponent(max);
  EXPECT_EQ(max.refusal(CMD_ARENA_START_FIGHT, startAgainst(opponent)), Reason::TOMORROW);

  const uint64_t before = held(max.role(), vmsg::THING_GOLD);
  for (int each = 0; each < 10; ++each) max.ask(CMD_ARENA_BUY_FIGHT);
  EXPECT_EQ(max.refusal(CMD_ARENA_BUY_FIGHT), Reason::TOMORROW);
  // The sum for ten purchases, so a change in the price of any one of them shows here.
  EXPECT_EQ(held(max.role(), vmsg::THING_GOLD), before - 550);
  // The opponent found before the refusal is still valid once fights have been bought.
  fight(max, opponent, true);
}

TEST_F(ArenaServerTest, ADefenderLosesScoreFiveTimesADayAndIsShownTwentyRecords) {
  Player& ann = veteran("Ann");
  Player& max = veteran("Max");
  for (int each = 0; each < 22; ++each) {
    // After 21 defeats the query returns 20 records, so the list has a limit of its own.
    if (each == 21) EXPECT_EQ(recordsOf(ann).size(), 20);
    // Max would be stopped by his cool-down and by ten fights a day, so both are cleared in each
    // round. Ann's daily counts stay, as they are what limits her losses.
    max.change([](Role& role) {
      role.clear_arena_cool_down_end();
      role.clear_daily();
    });
    searchFor(max, ann.uin);
    fight(max, ann.uin, true);
  }
  // Five defeats at 5 points each: 900 - 25 = 875. If all 22 counted, she would have 790.
  EXPECT_EQ(ann.role().arena_score(), 875u);
  // Each defeat makes the list longer than the one that she has, or it would not be marked as new.
  const auto records = ann.last(CMD_ARENA_RECORD_NOTIFY).arenarespond().recordrsp().recordlst();
  std::set<uint32_t> times;
  for (const CSArenaOneRecord& record : records) times.insert(record.time());
  // The clock is not advanced between the fights, yet the 21 times differ. A revenge names its
  // record by the time, so two records must not share one.
  EXPECT_EQ(times.size(), 21u);
}

TEST_F(ArenaServerTest, ADefeatIsAvengedOnceAndARevengeNever) {
  Player& ann = veteran("Ann");
  Player& max = veteran("Max");
  searchFor(max, ann.uin);
  fight(max, ann.uin, true);
  // Ann has not searched for Max: the record of her defeat is what lets her start. Its time goes
  // with the end, which marks the fight as a revenge.
  fight(ann, max.uin, true, ann.role().arena_records(0).time());

  // The revenge marks the record she had and adds none to her list. Max's record of it carries the
  // mark as well, which leaves him nothing to avenge.
  ASSERT_EQ(ann.role().arena_records_size(), 1);
  EXPECT_TRUE(ann.role().arena_records(0).isfightback());
  EXPECT_TRUE(max.role().arena_records(1).isfightback());
  // A won attack gives 20 and a defeat takes 5: Ann has 900 - 5 + 20, Max 900 + 20 - 5.
  EXPECT_EQ(ann.role().arena_score(), 915u);
  EXPECT_EQ(max.role().arena_score(), 915u);
  // Past the cool-down, so that the refusals can only come from the spent revenge.
  advance(60);
  EXPECT_EQ(ann.refusal(CMD_ARENA_START_FIGHT, startAgainst(max.uin)), Reason::FAILED);
  EXPECT_EQ(max.refusal(CMD_ARENA_START_FIGHT, startAgainst(ann.uin)), Reason::FAILED);
}

TEST_F(ArenaServerTest, EachDayBringsAnAwardAndARivalsAttack) {
  Player& max = join("Max");
  stateOf(max);
  fight(max, findOpponent(max), true);
  max.ask(CMD_ARENA_GET_AWARD);
  EXPECT_EQ(max.refusal(CMD_ARENA_GET_AWARD), Reason::TOMORROW);
  // The award leaves the score as the win made it.
  EXPECT_EQ(stateOf(max).score(), 920u);

  advance(kSecondsOfDay);
  // The first query of the new day brings the attack, the second reads what it left. The single
  // record shows that asking again brings no further one.
  stateOf(max);
  const CSArenaQueryRsp state = stateOf(max);
  EXPECT_TRUE(state.ishavetodayaward());
  EXPECT_EQ(state.todayfightnum(), 0u);
  // The rival's attack is a defeat like any other: 920 - 5 = 915.
  EXPECT_EQ(state.score(), 915u);
  ASSERT_EQ(max.role().arena_records_size(), 1);
  // The attacker may be fought at once, without a search, because the record names him.
  max.ask(CMD_ARENA_START_FIGHT, startAgainst(max.role().arena_records(0).opponentuin()));
}

TEST_F(ArenaServerTest, ALevelsRankingTellsThePlaceBeyondItsRows) {
  Player& max = veteran("Max");
  Request request;
  auto& range = *request.mutable_rankrequest()->mutable_rankqueryarenaarmyrankrqst();
  // The range runs downwards: start is the highest score and stop the lowest. With a count of 1
  // Max's 900 lies within it but gets no row.
  range.set_start(940);
  range.set_stop(820);
  range.set_cnt(1);
  range.set_uin(max.uin);
  const auto level =
      max.ask(CMD_RANK_QUERY_ARENA_LEVEL, request).rankrespond().rankqueryarenaarmyrankrsp();
  ASSERT_EQ(level.infos_size(), 1);
  EXPECT_EQ(level.infos(0).value(), 940u);
  // Places count from zero: the row with 940 is at 0, so Max comes second.
  EXPECT_EQ(level.myarmyrank(), 1);
}

TEST_F(ArenaServerTest, EachOfferIsSoldOnceUntilNewOnesCome) {
  Player& max = join("Max", [](Role& role) { role.set_arena_coins(40); });
  const CSArenaStroeInfo store = storeOf(max);
  // Returns the reason of the refusal, or nullopt when the purchase went through.
  const auto buy = [&](uint32_t index, uint32_t id) {
    Request request;
    request.mutable_arenarequest()->mutable_arenastorebuyrqst()->set_itemidx(index);
    request.mutable_arenarequest()->mutable_arenastorebuyrqst()->set_itemcfgid(id);
    return max.refusal(CMD_ARENA_BUY_STORE, request);
  };
  const uint32_t first = store.itemlst(0).itemid();
  // The places run from 0 to 5, so 6 is past the end. The next line has a valid place with another
  // offer's id: both must agree. None of these refusals may cost coins, or the purchase below
  // would fail.
  EXPECT_EQ(buy(6, first), Reason::FAILED);
  EXPECT_EQ(buy(1, first), Reason::FAILED);
  EXPECT_EQ(buy(5, store.itemlst(5).itemid()), Reason::MISSING);
  EXPECT_EQ(buy(0, first), std::nullopt);
  EXPECT_EQ(buy(0, first), Reason::SOLD_OUT);
  EXPECT_TRUE(storeOf(max).itemlst(0).itembought());

  // Forty rounds of six hours make ten days of offers, to try many different goods.
  for (int round = 0; round < 40; ++round) {
    advance(6 * 60 * 60);
    const CSArenaStroeInfo next = storeOf(max);
    for (const CSArenaStroeItem& offer : next.itemlst()) {
      EXPECT_FALSE(offer.itembought());
      // A copy, so that the trial gifts do not pile up on Max and each offer is tried on the same
      // belongings.
      Role role = max.role();
      EXPECT_EQ(refusalOf([&] {
                  give(role, {offer.itemtype(), offer.itemid(), 1});
                }),
                std::nullopt);
    }
  }
}

}  // namespace
}  // namespace server
