// What the server allows and pays on the war map, whatever a client asks.
#include "Classes/rules/Stages.h"
#include "server/roles/Progress.h"
#include "server/roles/Rivals.h"
#include "tests/player/Belongings.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

using namespace vmsg;
using testing::ElementsAre;

// One request serves many commands: each reads its own member.
Request ofStage(uint32_t stage, uint32_t number = 1) {
  // The number means the stars of a fight, the rounds of a sweep or the fights to buy, depending
  // on the command sent. A query runs from stage 1 to the given one, so ofStage(1) asks for a
  // single stage.
  Request request;
  CSWarMapRequest& ask = *request.mutable_warmaprequest();
  ask.mutable_warmapquery_rqst()->set_fromid(1);
  ask.mutable_warmapquery_rqst()->set_toid(stage);
  ask.mutable_warmapstart_rqst()->set_warmapid(stage);
  ask.mutable_warmapend_rqst()->set_warmapid(stage);
  ask.mutable_warmapend_rqst()->set_score(number);
  ask.mutable_warmapend_rqst()->set_bossid(0);
  ask.mutable_warmapend_rqst()->set_evolutionusecnt(0);
  ask.mutable_sweepwar_rqst()->set_warmapid(stage);
  ask.mutable_sweepwar_rqst()->set_sweepround(number);
  ask.mutable_buyinstance_rqst()->set_warid(stage);
  ask.mutable_buyinstance_rqst()->set_count(number);
  ask.mutable_startelitewarmap_rqst()->set_elitewarmapid(stage);
  ask.mutable_endelitewarmap_rqst()->set_elitewarmapid(stage);
  ask.mutable_endelitewarmap_rqst()->set_score(number);
  ask.mutable_endelitewarmap_rqst()->set_evolutionusecnt(0);
  return request;
}

// The stars matter to the claim of a star box alone; the elite commands read just the chapter.
Request ofChapter(uint32_t chapter, uint32_t stars = 0) {
  Request request;
  CSWarMapRequest& ask = *request.mutable_warmaprequest();
  ask.mutable_claimstaraward_rqst()->set_warid(chapter);
  ask.mutable_claimstaraward_rqst()->set_starcnt(stars);
  ask.mutable_queryelitewarmap_rqst()->set_elitewarid(chapter);
  ask.mutable_resetelitewarmap_rqst()->set_elitewarid(chapter);
  ask.mutable_sweepelitewarmap_rqst()->set_elitewarid(chapter);
  return request;
}

// Serves reviving and refilling bullets alike: true pays with the item, false with gold.
Request rescue(bool byItem) {
  Request request;
  request.mutable_warmaprequest()->mutable_relive_rqst()->set_isuseitem(byItem);
  request.mutable_warmaprequest()->mutable_buybullet_rqst()->set_isuseitem(byItem);
  return request;
}

class StageServerTest : public WorldTest {
protected:
  // Numbered names let a test have several of these players. The change passed in runs last, so it
  // can override whatever is set before it, such as the gold or the level.
  Player& veteran(uint32_t newestStage, const Change& more = {}) {
    return join("Max" + std::to_string(++m_players), [&](Role& role) {
      winStages(role, newestStage);
      role.mutable_player()->set_remainmanual(500);
      role.mutable_gold()->set_gold(500);
      setItems(role, vmsg::ITEM_ID_SWEEP_CARD, 20);
      if (more) more(role);
    });
  }

  // A fight must be started before it can be ended, otherwise its end is refused. The same request
  // serves both steps, since each command reads its own part.
  static CSWarMapEndRsp fight(Player& player, const Request& stage) {
    player.ask(CMD_WAR_MAP_START, stage);
    return player.ask(CMD_WAR_MAP_END, stage).warmaprespond().warmapend_rsp();
  }

  // With 0 stars the fight is lost and the award stays empty.
  static CSEliteAward fightElite(Player& player, uint32_t stage, uint32_t stars = 3) {
    player.ask(CMD_WAR_MAP_START_ELITE, ofStage(stage));
    const Message end = player.ask(CMD_WAR_MAP_END_ELITE, ofStage(stage, stars));
    return end.warmaprespond().endelitewarmap_rsp().eliteaward();
  }

  // Asking for a chapter that is not open, such as 9 or 0, is answered with the newest open one.
  static CSEliteWarInfo elite(Player& player, uint32_t chapter) {
    const Message reply = player.ask(CMD_WAR_MAP_QUERY_ELITE, ofChapter(chapter));
    return reply.warmaprespond().queryelitewarmap_rsp();
  }

private:
  int m_players = 0;
};

// With 16 stages won, 17 may be fought but not swept, and 18 is closed. Elite stage 1 is open, 2
// waits for it, and 6 belongs to the second chapter.
TEST_F(StageServerTest, WhatIsNotDueIsRefused) {
  // Each of these falls just short: a fight takes 5 stamina, two rounds of a sweep take two cards,
  // and 4 gold buys neither a fight nor a revival at 10.
  const auto tired = [](Role& role) { role.mutable_player()->set_remainmanual(4); };
  const auto crowded = [](Role& role) { leaveCells(role, 4); };
  const auto oneCard = [](Role& role) { setItems(role, vmsg::ITEM_ID_SWEEP_CARD, 1); };
  const auto poor = [](Role& role) { role.mutable_gold()->set_gold(4); };
  const struct {
    CS_CMD_ID command;
    Request request;
    Reason reason;
    Change prepare = {};
  } cases[] = {
      {CMD_WAR_MAP_START, ofStage(0), Reason::FAILED},
      {CMD_WAR_MAP_START, ofStage(12011), Reason::FAILED},  // a daily dungeon
      {CMD_WAR_MAP_START, ofStage(18), Reason::NOT_OPEN},
      {CMD_WAR_MAP_START, ofStage(1), Reason::STAMINA, tired},
      {CMD_WAR_MAP_START, ofStage(1), Reason::BAG_FULL, fillBag},
      {CMD_WAR_MAP_END, ofStage(1), Reason::FAILED},
      {CMD_WAR_MAP_SWEEP, ofStage(17), Reason::NOT_OPEN},
      {CMD_WAR_MAP_SWEEP, ofStage(1, 0), Reason::FAILED},
      {CMD_WAR_MAP_SWEEP, ofStage(1, 11), Reason::TOMORROW},
      {CMD_WAR_MAP_SWEEP, ofStage(1, ~0u), Reason::TOMORROW},
      {CMD_WAR_MAP_SWEEP, ofStage(1, 2), Reason::MISSING, oneCard},
      {CMD_WAR_MAP_BUY_FIGHTS, ofStage(1, 2), Reason::FAILED},
      {CMD_WAR_MAP_BUY_FIGHTS, ofStage(18), Reason::NOT_OPEN},
      {CMD_WAR_MAP_BUY_FIGHTS, ofStage(1), Reason::GOLD, poor},
      {CMD_WAR_MAP_CLAIM_STAR_AWARD, ofChapter(1, 15), Reason::MISSING},
      {CMD_WAR_MAP_CLAIM_STAR_AWARD, ofChapter(1, 0), Reason::FAILED},
      {CMD_WAR_MAP_CLAIM_STAR_AWARD, ofChapter(100, 15), Reason::FAILED},
      {CMD_WAR_MAP_START_ELITE, ofStage(2), Reason::NOT_OPEN},
      {CMD_WAR_MAP_START_ELITE, ofStage(6), Reason::NOT_OPEN},
      {CMD_WAR_MAP_START_ELITE, ofStage(99), Reason::FAILED},
      {CMD_WAR_MAP_START_ELITE, ofStage(1), Reason::BAG_FULL, crowded},
      {CMD_WAR_MAP_RESET_ELITE, ofChapter(1), Reason::NOTHING_TO_RESET},
      {CMD_WAR_MAP_SWEEP_ELITE, ofChapter(1), Reason::NOT_OPEN},
      {CMD_WAR_MAP_SWEEP_ELITE, ofChapter(0), Reason::FAILED},
      {CMD_WAR_MAP_RELIVE, rescue(false), Reason::GOLD, poor},
      {CMD_WAR_MAP_BUY_BULLETS, rescue(true), Reason::MISSING,
       [](Role& role) { setItems(role, vmsg::ITEM_ID_BULLETS, 0); }},
      {CMD_FRIEND_INVITE_FIGHT, {}, Reason::NO_SUCH_PLAYER},
  };
  // A new player for each case keeps one preparation from reaching the next. The loop variable has
  // to be a reference, because its address minus the start of the array gives the number of the
  // case.
  for (const auto& each : cases) {
    EXPECT_EQ(veteran(16, each.prepare).refusal(each.command, each.request), each.reason)
        << CS_CMD_ID_Name(each.command) << ", case " << &each - cases;
  }
}

TEST_F(StageServerTest, TheBestStarsStayAndAHiddenBoxOpensOnce) {
  Player& max = veteran(18, [](Role& role) { role.mutable_player()->set_level(1); });
  Request report = ofStage(19, 3);
  // Four entries name two different values, and two awards are paid, so repeating an entry gains
  // nothing.
  for (const uint32_t met : {1, 0, 1, 1})
    report.mutable_warmaprequest()->mutable_warmapend_rqst()->add_hidenawardcell(met);
  EXPECT_EQ(fight(max, report).hidenawards_size(), 2);

  // The same boxes are reported again with a worse score: they stay shut, and the 3 stars of
  // before are kept. Stages are stored from index 0, so stage 19 is at 18.
  report.mutable_warmaprequest()->mutable_warmapend_rqst()->set_score(1);
  EXPECT_EQ(fight(max, report).hidenawards_size(), 0);
  EXPECT_EQ(max.role().stages(18).score(), 3u);
  EXPECT_EQ(max.role().player().newestwarmapid(), 19u);
}

TEST_F(StageServerTest, ALossCostsTheFightAndPaysNothing) {
  Player& max = veteran(0);
  // A copy, because the role itself changes with the fight.
  const Role before = max.role();
  Request report = ofStage(1, 0);
  auto& kills = *report.mutable_warmaprequest()->mutable_warmapend_rqst()->add_monsterinfos();
  kills.set_monsterid(101);
  // The largest count there is adds 1000 to the milestone and does not overflow it. Kills count
  // even in a lost fight.
  kills.set_monstercnt(~0u);
  EXPECT_EQ(fight(max, report).packawards_size(), 0);
  EXPECT_EQ(max.role().player().coin(), before.player().coin());
  EXPECT_EQ(max.role().player().remainmanual(), 495u);
  EXPECT_EQ(max.role().stages(0).fightcnt(), 1u);
  EXPECT_EQ(max.role().player().newestwarmapid(), 0u);
  EXPECT_EQ(reached(max.role(), MILESTONE_TARGET_MONSTERS), 1000u);
}

TEST_F(StageServerTest, VipsFightMoreAndTheFightsOfADayComeAnewAtMidnight) {
  Player& max = veteran(1);
  // Ten rounds use up all the fights of a day without VIP, and each round counts as a stage for
  // the daily target.
  max.ask(CMD_WAR_MAP_SWEEP, ofStage(1, 10));
  EXPECT_EQ(countedToday(max.role(), DAILY_TARGET_STAGE), 10u);
  EXPECT_EQ(max.refusal(CMD_WAR_MAP_START, ofStage(1)), Reason::TOMORROW);

  // Each purchase gives one fight, and the second costs twice the first: 500 - 10 - 20 = 470. The
  // two rounds after it use both up.
  for (int purchase = 0; purchase < 2; ++purchase) max.ask(CMD_WAR_MAP_BUY_FIGHTS, ofStage(1));
  EXPECT_EQ(max.role().gold().gold(), 500u - 10 - 20);
  max.ask(CMD_WAR_MAP_SWEEP, ofStage(1, 2));
  EXPECT_EQ(max.refusal(CMD_WAR_MAP_SWEEP, ofStage(1)), Reason::TOMORROW);

  advance(kSecondsOfDay);
  for (const uint32_t vipLevel : {0u, 1u}) {
    max.change([&](Role& role) { role.mutable_player()->set_viplv(vipLevel); });
    const CSWarMapInfo stage =
        max.ask(CMD_WAR_MAP_QUERY, ofStage(1)).warmaprespond().warmapquery_rsp().infos(0);
    // The extra parentheses keep the preprocessor from splitting the macro's argument at the
    // commas inside the braces.
    EXPECT_THAT((std::array{stage.fightcnt(), stage.boughtcnt(), stage.totalcnt()}),
                ElementsAre(0, 0, vipLevel ? 12 : 10));
  }
}

TEST_F(StageServerTest, StarBoxesOpenOnceInAnyOrder) {
  Player& max = veteran(0);
  // The stars have to come from real fights, as a veteran's role records how far he came but no
  // scores. 15 stages with 3 stars make the 45 of the dearest box.
  for (uint32_t stage = 1; stage <= 15; ++stage) fight(max, ofStage(stage, 3));
  // Counted after the fights, so that the 30 cards more come from the three boxes alone.
  const uint64_t cards = heldItems(max.role(), vmsg::ITEM_ID_SWEEP_CARD);
  for (const uint32_t stars : {45, 15, 30}) {
    const Message reply = max.ask(CMD_WAR_MAP_CLAIM_STAR_AWARD, ofChapter(1, stars));
    EXPECT_EQ(reply.warmaprespond().claimstaraward_rsp().warstarawards_size(), 2);
    EXPECT_EQ(max.refusal(CMD_WAR_MAP_CLAIM_STAR_AWARD, ofChapter(1, stars)), Reason::HAVE_ALREADY);
  }
  EXPECT_EQ(heldItems(max.role(), vmsg::ITEM_ID_SWEEP_CARD), cards + 30);
  EXPECT_EQ(max.refusal(CMD_WAR_MAP_CLAIM_STAR_AWARD, ofChapter(2, 15)), Reason::MISSING);
}

TEST_F(StageServerTest, EachEliteChapterOpensWithTheLastStageOfItsOwn) {
  // A chapter opens for every full 15 stages: 14 gives 0, 15 and 29 give 1, and 30 gives 2. With
  // none open, the query still answers with chapter 1.
  const struct { uint32_t newest, open; } cases[] = {{0, 0}, {14, 0}, {15, 1}, {29, 1}, {30, 2}};
  for (const auto& [newest, open] : cases) {
    EXPECT_EQ(rules::openEliteChapters(newest), open) << newest;
    EXPECT_EQ(elite(veteran(newest), 9).elitewarid(), std::max(open, 1u)) << newest;
  }
}

TEST_F(StageServerTest, EliteStagesAreWonInOrderAndResetsGetDearer) {
  Player& max = veteran(30, [](Role& role) { role.mutable_player()->set_viplv(1); });
  // A lost elite fight pays nothing and does not use the stage up, for it is won right afterwards.
  EXPECT_EQ(fightElite(max, 1, 0).award_size(), 0);
  for (uint32_t stage = 1; stage <= 5; ++stage) EXPECT_EQ(fightElite(max, stage).award_size(), 4);
  fightElite(max, 6);
  EXPECT_EQ(elite(max, 0).elitewarid(), 2u);
  EXPECT_EQ(max.role().player().remainmanual(), 500u);

  // The first reset of the day is free and clears its own chapter only. The second costs 20 gold
  // although it is for another chapter, so the resets are counted across chapters.
  max.ask(CMD_WAR_MAP_RESET_ELITE, ofChapter(1));
  EXPECT_EQ(max.role().gold().gold(), 500u);
  EXPECT_THAT(elite(max, 1).fightmapids(), ElementsAre());
  EXPECT_THAT(elite(max, 2).fightmapids(), ElementsAre(6));
  max.ask(CMD_WAR_MAP_RESET_ELITE, ofChapter(2));
  EXPECT_EQ(max.role().gold().gold(), 480u);
  // Gives chapter 1 something to reset, so that the refusal can only come from the number of
  // resets.
  fightElite(max, 1);
  EXPECT_EQ(max.refusal(CMD_WAR_MAP_RESET_ELITE, ofChapter(1)), Reason::TOMORROW);
}

TEST_F(StageServerTest, AnEliteFightIsNoNormalOneAndMayCrossMidnight) {
  Player& max = veteran(15);
  fightElite(max, 1);
  max.ask(CMD_WAR_MAP_START_ELITE, ofStage(2));
  // Ending a normal fight with the same number does not match the elite one, and leaves it
  // running, as its end on the next day shows.
  EXPECT_EQ(max.refusal(CMD_WAR_MAP_END, ofStage(2)), Reason::FAILED);
  advance(kSecondsOfDay);
  max.ask(CMD_WAR_MAP_END_ELITE, ofStage(2));
  // The win counts for progress, but the new day's list stays empty, so the stage can be fought
  // again.
  EXPECT_EQ(elite(max, 1).maxelitewarmapid(), 2u);
  EXPECT_THAT(elite(max, 1).fightmapids(), ElementsAre());
}

TEST_F(StageServerTest, AnEliteStageThatIsSweptDuringItsFightIsPaidOnce) {
  Player& max = veteran(15, [](Role& role) { role.set_newest_elite_stage(5); });
  max.ask(CMD_WAR_MAP_START_ELITE, ofStage(1));
  // The sweep includes stage 1 and pays for it while its fight is still on, so the end of that
  // fight is accepted but brings no award.
  max.ask(CMD_WAR_MAP_SWEEP_ELITE, ofChapter(1));
  const Message end = max.ask(CMD_WAR_MAP_END_ELITE, ofStage(1));
  EXPECT_THAT(end.warmaprespond().endelitewarmap_rsp().eliteaward().award(), ElementsAre());
}

TEST_F(StageServerTest, GoldMakesRescuesDearerUntilTheNextFight) {
  Player& max = veteran(0, [](Role& role) { setItems(role, vmsg::ITEM_ID_RELIVE, 1); });
  const auto relive = [&](bool byItem) {
    return max.ask(CMD_WAR_MAP_RELIVE, rescue(byItem)).warmaprespond().relive_rsp();
  };
  const auto refill = [&] {
    return max.ask(CMD_WAR_MAP_BUY_BULLETS, rescue(false)).warmaprespond().buybullet_rsp();
  };
  // Paying with the item leaves the price in gold at its first step, 10.
  const CSReliveRsp byFeather = relive(true);
  EXPECT_TRUE(byFeather.has_baginfo());
  EXPECT_EQ(byFeather.nextrelivecost(), 10u);
  EXPECT_EQ(heldItems(max.role(), vmsg::ITEM_ID_RELIVE), 0u);
  // Each answer tells the next price: three revivals cost 10 + 20 + 40 = 70, and two refills cost
  // 5 + 10 = 15.
  for (const uint32_t next : {20, 40, 50}) EXPECT_EQ(relive(false).nextrelivecost(), next);
  for (const uint32_t next : {10, 15}) EXPECT_EQ(refill().nextbulletcost(), next);
  EXPECT_EQ(max.role().gold().gold(), 500u - 70 - 15);

  // This query begins a new fight as far as prices go, and both start again at 10 and 5. The gold
  // goes from 415 to 400.
  max.ask(CMD_PLAYER_QUERY_FIGHT_DETAIL);
  EXPECT_EQ(relive(false).nextrelivecost(), 20u);
  EXPECT_FALSE(refill().has_baginfo());
  EXPECT_EQ(max.role().gold().gold(), 415u - 10 - 5);
}

TEST_F(StageServerTest, ACompanionComesOnceADayForNothingAndIsPaidWithHisStage) {
  Player& max = veteran(0, [](Role& role) {
    role.add_friends(rivalUin(1));  // of level 4
    role.mutable_player()->set_coin(500);
  });
  Request invitation;
  invitation.mutable_friendrequest()->mutable_invitefightrqst()->set_frienduin(rivalUin(1));
  // Each round invites three times, but the companion comes once, at the last start. That is free
  // in the first round and costs 400 in the second, so 500 coins stay and then 100.
  for (const uint32_t coinsLeft : {500, 100}) {
    max.ask(CMD_FRIEND_INVITE_FIGHT, invitation);
    // Logging in anew drops the invitation, so the next start is made alone and costs no coins.
    max.logIn(max.uin);  // the game was closed, and then he went alone
    max.ask(CMD_WAR_MAP_START, ofStage(1));
    max.ask(CMD_FRIEND_INVITE_FIGHT, invitation);
    // A refused start drops the invitation as well. Had it lasted, the start after this would have
    // used the free one, and the last would have cost 400 in the first round already.
    max.refusal(CMD_WAR_MAP_START, ofStage(18));
    max.ask(CMD_WAR_MAP_START, ofStage(1));
    max.ask(CMD_FRIEND_INVITE_FIGHT, invitation);
    max.ask(CMD_WAR_MAP_START, ofStage(1));
    EXPECT_EQ(max.role().player().coin(), coinsLeft);
  }
  // The price is checked at the invitation, though it is paid at the start: 100 coins do not cover
  // a third time. The next day begins with a free one.
  EXPECT_EQ(max.refusal(CMD_FRIEND_INVITE_FIGHT, invitation), Reason::COIN);
  advance(kSecondsOfDay);
  EXPECT_EQ(max.refusal(CMD_FRIEND_INVITE_FIGHT, invitation), std::nullopt);
}

}  // namespace
}  // namespace server
