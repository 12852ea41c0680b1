/*
 * Checks the server's rules for dungeons, timed activities, the boss war and the shared defence,
 * through players who send requests and read the answers, notices and stored roles. A test uses
 * ask where a request should succeed, and refusal where the reason for a failure matters. advance
 * moves the server's clock and setHours gives an activity other hours, so an opening or a midnight
 * is reached by adding seconds. The sums take the clock to start at noon: two hours less one
 * second end at 13:59:59. RoomTest adds to WorldTest what players in the defence need.
 */
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/CfgMaster/WorldBossLvCfgMaster.h"
#include "Classes/rules/Defence.h"
#include "server/Clock.h"
#include "tests/events/EventsTest.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

using namespace events;
using namespace vmsg;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

constexpr int64_t kHour = 3600;

// The answer is indexed by activity id less one, so id 1 is entry 0. In the checks below 1 means
// open, 4 closed, and 5 that the gift has been taken.
uint32_t stateOf(Player& player, ACT_ID activity) {
  return player.ask(CMD_ACTIVITY_QUERY).actrespond().actqueryrsp().actinfos(activity - 1).actstat();
}

uint64_t coinsOf(const Player& player) { return player.role().player().coin(); }

// --- Dungeons and activities

Request win(uint32_t key, uint32_t level) {
  Request request;
  request.mutable_warmaprequest()->mutable_passdailyinstance_rqst()->set_key(key);
  request.mutable_warmaprequest()->mutable_passdailyinstance_rqst()->set_passlvl(level);
  return request;
}

TEST_F(WorldTest, ADungeonIsWonOnItsDaysAsOftenAsAllowedEvenAcrossMidnight) {
  while (weekdayOf(today()) != 3) advance(kSecondsOfDay);
  Player& max = join("Max", [](Role& role) { role.mutable_player()->set_remainmanual(12); });
  const auto pass = CMD_WAR_MAP_PASS_DAILY_INSTANCE;
  max.ask(CMD_WAR_MAP_QUERY_DAILY_INSTANCE);
  // The reasons differ: dungeon 2 is merely shut on this day, while dungeon 4 and level 4 are
  // refused outright with FAILED.
  EXPECT_EQ(max.refusal(pass, win(2, 0)), Reason::TOMORROW);
  EXPECT_EQ(max.refusal(pass, win(4, 0)), Reason::FAILED);
  EXPECT_EQ(max.refusal(pass, win(1, 4)), Reason::FAILED);

  const uint64_t coins = coinsOf(max);
  max.ask(pass, win(1, 0));
  EXPECT_EQ(coinsOf(max), coins + 2000);
  max.ask(pass, win(3, 0));
  // Five is one stamina short of a win and six is just enough, so this pair fixes the price from
  // both sides. The refused try must not use up a challenge, or the win with six would fail.
  max.change([](Role& role) { role.mutable_player()->set_remainmanual(5); });
  EXPECT_EQ(max.refusal(pass, win(3, 0)), Reason::STAMINA);
  max.change([](Role& role) { role.mutable_player()->set_remainmanual(6); });
  max.ask(pass, win(3, 0));
  // Two wins of dungeon 3 are its share for the day. The reason has to be TOMORROW, not STAMINA,
  // so the count is what decides here.
  EXPECT_EQ(max.refusal(pass, win(3, 0)), Reason::TOMORROW);

  advance(kSecondsOfDay);
  max.ask(pass, win(1, 3));
  const auto left = max.ask(CMD_WAR_MAP_QUERY_DAILY_INSTANCE).warmaprespond();
  std::vector<uint32_t> counts;
  for (const auto& each : left.querydailyinstance_rsp().instances())
    counts.push_back(each.challengecnt());
  // After midnight dungeon 3 has its two challenges back, although both were spent the day before.
  // The 0 comes from today's win of dungeon 1.
  EXPECT_THAT(counts, ElementsAre(0, 2, 2));
}

TEST_F(WorldTest, TheGiftOfStaminaIsTakenOnceWithinItsHours) {
  Player& max = join("Max");
  // From noon the gift is still an hour away, hence state 4 and NOT_OPEN.
  setHours(ACT_FREE_MANUAL, "13:00-13:59");
  EXPECT_EQ(stateOf(max, ACT_FREE_MANUAL), 4u);
  EXPECT_EQ(max.refusal(CMD_PLAYER_GET_FREE_MANUAL), Reason::NOT_OPEN);
  advance(2 * kHour - 1);  // the last second
  // The closing minute belongs to the hours: 13:59:59 is still open for "13:00-13:59". The state
  // is read from a notice, so the server must have announced the opening without being asked.
  EXPECT_EQ(max.last(CMD_ACTIVITY_STATE_NOTIFY).actrespond().actstatnotify().actstat(), 1u);

  const auto before = max.role().player().remainmanual();
  max.ask(CMD_PLAYER_GET_FREE_MANUAL);
  EXPECT_EQ(max.role().player().remainmanual(), before + 60);
  EXPECT_EQ(max.last(CMD_ACTIVITY_STATE_NOTIFY).actrespond().actstatnotify().actstat(), 5u);
  EXPECT_EQ(max.refusal(CMD_PLAYER_GET_FREE_MANUAL), Reason::TOMORROW);
  // A day less a minute leads to 13:58:59, inside the next day's hours. The last notice must have
  // gone from 5 back to 1.
  advance(kSecondsOfDay - 60);
  EXPECT_EQ(max.last(CMD_ACTIVITY_STATE_NOTIFY).actrespond().actstatnotify().actstat(), 1u);
}

TEST_F(WorldTest, EachEventHasItsHoursAndNoTwoAreOpenAtOnce) {
  // Replaces the hours that the other tests work with, so that the configured timetable itself is
  // checked for overlaps.
  CCfgLoader().LoadAllCfg();  // with the hours of the game
  Player& max = join("Max");
  std::set<ACT_ID> wereOpen;
  // One look an hour for a whole day, past midnight too. The set at the end proves that each of
  // the three was seen open; without it, events that never open would pass the check for overlaps.
  for (int hour = 0; hour < 24; ++hour) {
    int open = 0;
    for (const ACT_ID activity : {ACT_GUARD, ACT_FREE_MANUAL, ACT_WORLD_BOSS}) {
      if (stateOf(max, activity) != ACT_STAT_OPEN) continue;
      wereOpen.insert(activity);
      ++open;
    }
    EXPECT_LE(open, 1) << hour;
    advance(kHour);
  }
  EXPECT_EQ(wereOpen.size(), 3u);
}

// --- The boss

// The coins in his last mail about the boss; 0 without one.
uint32_t coinsByMail(const Player& player) {
  const Role role = player.role();
  // Just the newest mail counts: if one with another title has come since, the result is 0 even
  // though an older one paid coins.
  if (role.mails().empty() || role.mails().rbegin()->title() != "World boss") return 0;
  return role.mails().rbegin()->things(0).attachcnt();
}

CSBossChallengeStateNotification endHeardBy(const Player& player) {
  return player.last(CMD_BOSS_STATE_NOTIFY).bosschallengersp().bosschallengestatenotify();
}

TEST_F(WorldTest, HuntersArePaidByTheirPlacesAndLateReportsChangeNothing) {
  std::vector<Player*> hunters;
  for (const char* name : {"Ann", "Bob", "Cid", "Dot", "Idle"}) {
    hunters.push_back(&join(name));
    hunters.back()->ask(CMD_BOSS_ATTEND_OR_LEAVE, attend());
  }
  Player &ann = *hunters[0], &bob = *hunters[1], &dot = *hunters[3], &idle = *hunters[4];
  // The stranger never attends, which is what makes his hit below worthless.
  Player& stranger = join("Stranger");
  const auto full =
      static_cast<uint32_t>(the<CWorldBossLvCfgMaster>().GetWorldBossCfgByLv(1)->hp());

  // A hit for the boss's full strength from outside the war takes nothing off; the sender is told
  // state 3, the end, while the others fight on. The 60 left after Ann's hit proves it.
  hitBoss(stranger, full);
  EXPECT_EQ(endHeardBy(stranger).state(), 3u);
  // The hits add up to exactly the boss's strength: Ann leaves 60, Bob 30, Cid 10, and Dot's huge
  // report is cut to those 10. That puts Dot fourth and makes the last hit Dot's.
  hitBoss(ann, full - 60);
  const auto news = bob.last(CMD_BOSS_DAMAGE_NOTIFY).bosschallengersp().damages();
  EXPECT_EQ(news.bosshp(), 60u);
  EXPECT_EQ(news.damages(0).nick(), "Ann");
  // Ann leaves before the end and must still be paid for the first place.
  ann.ask(CMD_BOSS_ATTEND_OR_LEAVE, attend(0));
  hitBoss(bob, 30);
  hitBoss(*hunters[2], 20);
  hitBoss(dot, 999999);  // counts as 10

  EXPECT_EQ(endHeardBy(idle).additionalmsg1(), "Dot");
  EXPECT_EQ(coinsByMail(ann), 20000u);
  EXPECT_EQ(coinsByMail(dot), 5000u);
  EXPECT_EQ(coinsByMail(idle), 0u);
  // A report after the end is answered with the same end again, still with Dot's name, and must
  // not change who won.
  hitBoss(bob, 5);
  EXPECT_EQ(endHeardBy(bob).additionalmsg1(), "Dot");
  EXPECT_EQ(stateOf(bob, ACT_WORLD_BOSS), 4u);
  EXPECT_EQ(bob.refusal(CMD_BOSS_ATTEND_OR_LEAVE, attend()), Reason::TOMORROW);
  // The state is kept for each player: Bob, who fought, gets 4, but Idle, who attended without a
  // hit, still gets 1.
  EXPECT_EQ(stateOf(idle, ACT_WORLD_BOSS), 1u);
}

// The storage is moved aside just while act runs, so what the server tries to save then fails.
// Moving it back restores what was saved before.
void whileNothingCanBeSaved(const std::filesystem::path& file, const std::function<void()>& act) {
  const std::filesystem::path elsewhere = file.string() + "-elsewhere";
  std::filesystem::rename(file, elsewhere);
  act();
  std::filesystem::rename(elsewhere, file);
}

TEST_F(WorldTest, WhatCouldNotBeSavedHasNotHappened) {
  Player* max = nullptr;
  Player* ann = nullptr;
  // Each end runs twice, first when it cannot be saved and then when it can. That is why the
  // results of refusal are dropped here. The lambdas capture the two pointers by reference,
  // because each round sets them anew after its restart.
  const std::pair<const char*, std::function<void()>> ends[] = {
      {"AnotherGameTakesTheHero",
       [&] {
         Request login;
         login.mutable_playerrequest()->mutable_rolelogin_rqst()->set_uin(max->uin);
         logIn("Max").refusal(CMD_PLAYER_ROLE_LOGIN, login);
       }},
      {"TheLastHit", [&] { ann->refusal(CMD_BOSS_REPORT_DAMAGE, hit(~0u)); }},
      {"TheTimeIsUp", [&] { advance(kHour); }},
  };
  for (const auto& [name, end] : ends) {
    SCOPED_TRACE(name);
    const std::filesystem::path file = m_folder.path() / name;
    restart(file);
    max = &join("Max", [](Role& role) { role.mutable_gold()->set_gold(20); });
    ann = &join("Ann");
    for (Player* const hunter : {max, ann}) hunter->ask(CMD_BOSS_ATTEND_OR_LEAVE, attend());
    max->ask(CMD_BOSS_RELIVE);

    whileNothingCanBeSaved(file, end);
    // The failed end must leave no trace: Max hears no error and his query is still answered, as
    // if the war went on.
    EXPECT_THAT(max->heard(), Not(Contains(CMD_ERROR)));
    max->ask(CMD_BOSS_QUERY);
    end();
    EXPECT_TRUE(max->refusal(CMD_BOSS_QUERY));
    // He paid for the revival out of these 20, so the full sum shows that he was paid back, and
    // just once.
    EXPECT_EQ(max->role().gold().gold(), 20u);
  }
}

TEST_F(WorldTest, WhoCouldNotBePaidBackOnLeavingIsWhenTheWarEnds) {
  const std::filesystem::path file = m_folder.path() / "roles.db";
  restart(file);
  Player& max = join("Max", [](Role& role) { role.mutable_gold()->set_gold(20); });
  max.ask(CMD_BOSS_ATTEND_OR_LEAVE, attend());
  max.ask(CMD_BOSS_RELIVE);
  // Leaving would pay him back, but that cannot be saved, so the debt must outlast the leaving and
  // be settled by the time the war has ended. Exactly 20 also rules out a second payment.
  whileNothingCanBeSaved(file, [&] { max.refusal(CMD_BOSS_ATTEND_OR_LEAVE, attend(0)); });
  max.ask(CMD_BOSS_ATTEND_OR_LEAVE, attend(0));
  advance(kHour);
  EXPECT_EQ(max.role().gold().gold(), 20u);
}

TEST_F(WorldTest, AStandInIsPaidOnceAndFightsTheNextWarInHisPlace) {
  Player& max = join("Max", [](Role& role) {
    role.mutable_player()->set_viplv(1);
    role.mutable_gold()->set_gold(100);
  });
  const auto delegate = [](uint32_t type) {
    Request request;
    request.mutable_bosschallengerqst()->set_delegatetype(type);
    return request;
  };
  EXPECT_EQ(max.refusal(CMD_BOSS_DELEGATE, delegate(1)), Reason::FAILED);  // he can go himself
  setHours(ACT_WORLD_BOSS, "21:00-21:30");
  for (const auto& [type, gold] : {std::pair{1u, 70u}, {1, 70}, {0, 100}, {0, 100}, {1, 70}}) {
    max.ask(CMD_BOSS_DELEGATE, delegate(type));
    EXPECT_EQ(max.role().gold().gold(), gold);
  }

  advance(9 * kHour);
  EXPECT_EQ(max.refusal(CMD_BOSS_ATTEND_OR_LEAVE, attend()), Reason::TOMORROW);
  advance(2 * kHour);
  // At 23:00 the order is used up. Cancelling now is accepted but returns no gold, so he stays at
  // 70.
  EXPECT_EQ(max.ask(CMD_BOSS_DELEGATE, delegate(0)).bosschallengersp().delegatetype(), 0u);
  EXPECT_EQ(coinsByMail(max), 5000u);
  EXPECT_EQ(max.role().gold().gold(), 70u);

  max.ask(CMD_BOSS_DELEGATE, delegate(1));
  // From 23:00, 22 hours lead to the next opening, which the new order covers. A day later none is
  // left, and he may attend himself.
  advance(kSecondsOfDay - 2 * kHour);
  EXPECT_EQ(max.refusal(CMD_BOSS_ATTEND_OR_LEAVE, attend()), Reason::TOMORROW);
  advance(kSecondsOfDay);
  max.ask(CMD_BOSS_ATTEND_OR_LEAVE, attend());
}

// --- The defence

class RoomTest : public WorldTest {
protected:
  // The player must hear that the defence is ready within a second. The scene is queried here so
  // that a test can read the answer later with last.
  Player& defender(const std::string& name) {
    Player& player = join(name);
    goTo(player, rules::kDefenceScene);
    advance(1);
    EXPECT_THAT(player.heard(), Contains(CMD_DEFENCE_READY_NOTIFY));
    player.ask(CMD_SCENE_QUERY_PLAYERS);
    return player;
  }
  static std::vector<CSVZControlMonsterInfo> givenTo(const Player& player) {
    const auto news = player.last(CMD_DEFENCE_NOTIFY_1903).cvzrespond().controlnotify();
    return {news.monsters().begin(), news.monsters().end()};
  }
  static void reachBase(Player& player, uint32_t lane) {
    Request request;
    request.mutable_cvzrequest()->set_destroybaserqst(static_cast<int>(lane));
    player.ask(CMD_DEFENCE_DESTROY_BASE, request);
  }
};

TEST_F(RoomTest, ALeaversMonstersGoToAnotherOrDieAndHisCoinsComeOnce) {
  Player& ann = defender("Ann");
  Player& bob = defender("Bob");
  advance(5);
  const auto hers = givenTo(ann);
  std::set<uint32_t> lanes;
  for (const auto& monster : givenTo(bob)) lanes.insert(monster.channel());
  ASSERT_EQ(hers.size(), 3u);
  // Three different lanes for Bob's three monsters; the count of dying ones below relies on it.
  ASSERT_EQ(lanes.size(), 3u);

  // A hit on an unknown monster is passed over in silence. Hitting one that Bob controls is
  // allowed, and earns the coins checked at the end.
  hitMonster(ann, 999, 50);
  EXPECT_THAT(ann.heard(), IsEmpty());
  hitMonster(ann, givenTo(bob)[0].monsterid(), 100);
  const uint32_t uin = ann.uin;
  const uint64_t coins = coinsOf(ann);
  bob.forget();
  ann.leave();
  // A monster of Ann's dies if Bob already has one in its lane, and is otherwise given to him. If
  // two of her three lanes are also his, Bob hears 1905 twice and 1903 once.
  const auto dying =
      std::ranges::count_if(hers, [&](auto& it) { return lanes.count(it.channel()); });
  EXPECT_EQ(std::ranges::count(bob.heard(), CMD_DEFENCE_NOTIFY_1905), dying);
  EXPECT_EQ(std::ranges::count(bob.heard(), CMD_DEFENCE_NOTIFY_1903), 3 - dying);

  Player& back = logIn("Ann");
  back.logIn(uin);
  // The new login is not in the defence, so the first hit is answered with its end, and the second
  // with nothing.
  hitMonster(back, 1, 1);
  EXPECT_THAT(back.heard(), ElementsAre(CMD_DEFENCE_OVER_NOTIFY));
  hitMonster(back, 1, 1);
  EXPECT_THAT(back.heard(), IsEmpty());
  // Entering a scene twice must not pay the ten coins twice.
  for (int visit = 0; visit < 2; ++visit) goTo(back, back.role().player().sceneid());
  EXPECT_EQ(coinsOf(back), coins + 10);
}

TEST_F(RoomTest, OnlyItsControllerMovesAMonsterAndABaseFallsTwice) {
  Player& ann = defender("Ann");
  advance(5);
  const auto hers = givenTo(ann);
  Player& bob = defender("Bob");
  const auto present = bob.last(CMD_SCENE_QUERY_PLAYERS).sceneosdrespond();
  EXPECT_EQ(present.queryplayersceneosdinfo_rsp().monsterosdinfos_size(), 3);
  EXPECT_EQ(present.queryplayersceneosdinfo_rsp().playerspos(0).scenepoint().xpos(),
            rules::kDefenceStartX);

  // Bob controls nothing in the first lane, and the other two numbers lie beyond the five lanes,
  // numbered from 0. He gets no reply to these reports.
  for (const uint32_t lane : {hers[0].channel(), 5u, ~0u}) {
    reachBase(bob, lane);
    EXPECT_THAT(bob.heard(), IsEmpty());
  }
  // One arrival in each of three lanes does not lose the defence; a lane has to be reached a
  // second time.
  for (const auto& monster : hers) reachBase(ann, monster.channel());
  EXPECT_THAT(ann.heard(), Not(Contains(CMD_DEFENCE_FAILED_NOTIFY)));
  advance(1);
  advance(5);
  // Three lanes of five cannot miss three fallen bases.
  for (const auto& monster : givenTo(ann)) reachBase(ann, monster.channel());
  EXPECT_THAT(bob.heard(), Contains(CMD_DEFENCE_FAILED_NOTIFY));
  EXPECT_THAT(bob.heard(), Not(Contains(CMD_DEFENCE_OVER_NOTIFY)));

  // Moving the hours away closes the defence at once, and the second that follows lets the server
  // notice. Whoever enters then is told that it is over.
  setHours(ACT_GUARD, "20:00-20:30");
  advance(1);
  goTo(ann, rules::kDefenceScene);
  EXPECT_THAT(ann.heard(), ElementsAre(CMD_DEFENCE_OVER_NOTIFY));
}

}  // namespace
}  // namespace server
