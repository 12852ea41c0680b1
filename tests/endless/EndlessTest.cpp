// The endless mode, from the outskirts to the result.
#include "Classes/CfgMaster/EndlessCfgMaster.h"
#include "Classes/game/city/EntryScene.h"
#include "Classes/game/endless/CEndlessFightScene.h"
#include "Classes/game/endless/CFightEndlessControl.h"
#include "tests/endless/RunTest.h"

namespace {

using server::Role;

// The helpers follow the player's way: openRanking, openGens, start. Tests that change the table
// do so before they enter the run.
class EndlessTest : public RunTest {
protected:
  void openRanking() {
    openEntry(ENTRY_OUTSKIRTS);
    waitForScene(EntryScene::kSceneID);
    game.tap("infinit_entry_btn");
    settle();
  }
  // The button that leads on from the ranking has the same name as the one that starts the fight.
  // Waiting for the reply keeps the next tap from hitting the wrong one.
  void openGens() {
    game.tap("enter_btn");
    waitForReply(vmsg::CMD_ENDLESS_QUERY_GENES);
  }
  void start() {
    game.tap("enter_btn");
    waitForFight();
  }
  void enterRun() {
    openRanking();
    openGens();
    start();
  }

  // The cast is to a reference, so it throws when another scene is running.
  static const Waves& waves() { return dynamic_cast<CEndlessFightScene&>(scene()).waves(); }
  void clearWave() {
    const uint32_t wave = waves().wave();
    killAll();
    // A failed assertion here leaves only this helper; the calling test goes on.
    ASSERT_TRUE(game.waitFor([&] { return waves().wave() > wave; }, 5)) << "wave " << wave;
  }
  static vo::EndlessCfg& table() { return rowsOf<CEndlessCfgMaster>()[0]; }
};

TEST_F(EndlessTest, TenWavesPayWhatTheResultShows) {
  enterRich([](Role& role) { holdDrawnGen(role, vmsg::GEN_WEAPON, 710, 10); });
  for (vo::Round& round : *table().mutable_roundinfo()) round.set_extraprob(10000);
  const auto before = heroRecord();
  openRanking();
  EXPECT_EQ(dynamic_cast<eng::ui::ListView&>(*game.find("table")).items().size(), 30u);
  picture("endless_rank");
  openGens();
  for (const char* const gen : {"gen_2/cost_btn", "gen_3/cost_btn"}) {
    game.tap(gen);
    waitForReply(vmsg::CMD_ENDLESS_BUY_GENE);
  }
  picture("endless_gens");

  game.tap("enter_btn");
  waitForScene(CEndlessFightScene::kSceneID);
  picture("endless_countdown");
  waitForFight();
  // The gens raise the hero's health by a fifth for this run. Multiplying before dividing keeps
  // the whole numbers from losing that fifth.
  EXPECT_EQ(hero().getMaxHP(), std::get<0>(before) * 12 / 10);
  EXPECT_EQ(hero().getWeaponCfgID(), 710u);
  ASSERT_TRUE(fightUntil([] { return waves().wave() == 2; }, 39));
  game.run(1);
  picture("endless_wave");
  // Wave 11 means that ten waves are done, which is what the result has to pay for.
  ASSERT_TRUE(fightUntil([] { return waves().wave() == 11; }, 390));
  EXPECT_EQ(monsters().at(0)->getLevel(), 6);

  kill(hero());
  waitForReply(vmsg::CMD_ENDLESS_END);
  ASSERT_TRUE(shows("sure_btn"));
  picture("endless_chest");
  game.hit("Return");
  game.run(3);
  picture("endless_result");
  EXPECT_EQ(game.textOf("CFightEndlessResultPanel/coin_txt"), "1200");
  const Role role = storedRole();
  // The two gens bought above cost 2000 together, and the 1200 are those the result has shown.
  EXPECT_EQ(role.player().coin(), kCoins - 2000 + 1200);
  EXPECT_EQ(game.textOf("max_score_txt"), std::to_string(role.best_endless_score()));
  const auto& awards = the<CFightEndlessControl>().getEndRsp().awardlist();
  ASSERT_EQ(awards.size(), 3);
  EXPECT_EQ(awards[2].elementcnt(), 2u);  // a fragment from each boss
  for (const auto& award : awards)
    EXPECT_EQ(server::held(role, award.elementtype(), award.elementid()), award.elementcnt());

  // Neither the additional health nor the lent weapon may stay with the hero after the run.
  EXPECT_EQ(heroRecord(), before);
  game.tap("sure_btn");
  waitForScene(player().sceneID);
}

TEST_F(EndlessTest, MonstersWakeTwoByTwoAndStayWhenTheirTimeIsUp) {
  enterRich();
  table().mutable_roundinfo(0)->set_time(3);
  enterRun();
  game.run(0.7);
  EXPECT_EQ(std::ranges::count_if(monsters(), &CEnemy::GetIsControlledByAI), 2);
  // After 0.7 + 2.5 = 3.2 seconds the first wave's 3 are over. Its six monsters stay, and nine
  // join them.
  game.run(2.5);
  EXPECT_EQ(waves().wave(), 2u);
  EXPECT_EQ(monsters().size(), 6u + 9u);

  // Nine of the fifteen die. The six that are left keep the second wave from ending until
  // clearWave kills them too.
  for (int i = 0; i < 9; ++i) monsters().back()->Die();
  game.run(3);
  EXPECT_EQ(waves().wave(), 2u);
  clearWave();
}

TEST_F(EndlessTest, OddWavesEndToo) {
  enterRich();
  table().set_addlev(0);
  table().mutable_roundinfo(0)->set_num(1);
  vo::Round& unknown = *table().mutable_roundinfo(1);
  // A round without monsters has nobody whose death could end it, so only its time can.
  unknown.set_num(0);
  unknown.set_extratype(9);
  unknown.set_time(2);
  expectComplaint("GetMonsterShowCfgRand");
  enterRun();
  EXPECT_EQ(monsters().size(), 1u);
  clearWave();
  game.run(1);
  EXPECT_EQ(waves().wave(), 2u);
  game.run(2.5);  // two seconds, which end with a whole one of the fight
  EXPECT_EQ(waves().wave(), 3u);
}

TEST_F(EndlessTest, GivingUpPaysAndLeadsStraightHome) {
  enterRich();
  enterRun();
  clearWave();
  giveUp();
  waitForScene(player().sceneID);
  EXPECT_EQ(storedRole().player().coin(), kCoins + 100);
  // The first wave has six monsters, each counted here with at least 20 points.
  EXPECT_GE(storedRole().best_endless_score(), 6u * 20);
}

TEST_F(EndlessTest, AnEndThatTheLinkHasLostIsSentAgain) {
  enterRich();
  enterRun();
  clearWave();
  // The link is cut before the hero dies, so the end of the run cannot arrive at first. The result
  // appears only after reconnecting, and the one cleared wave is paid once: 100 coins.
  cutLink();
  kill(hero());
  game.run(3);
  reconnect();
  ASSERT_TRUE(shows("CFightEndlessResultPanel"));
  game.run(2);
  picture("endless_result_empty");
  EXPECT_EQ(storedRole().player().coin(), kCoins + 100);
}

TEST_F(EndlessTest, OfTwoGensOfOneTypeTheStrongerCounts) {
  enterRich();
  constexpr struct {
    // Rates are ten-thousandths of an attack of 1000, and the fixed gen has 1000 of them, a tenth.
    // Drawn 3000 beside it gives 1300, not 1400; drawn 500 gives way to it, 1100. Without the
    // fixed one 500 gives 1050, and a gen with a count of 0 does nothing.
    uint32_t drawnRate, drawnCount, fixedCount, attack;
  } kCases[] = {{3000, 1, 1, 1300}, {500, 1, 1, 1100}, {500, 1, 0, 1050}, {3000, 0, 0, 1000}};
  player().ATK = 1000;
  for (const auto& each : kCases) {
    vmsg::CSInfiniteGenInfo gens;
    for (const auto& [rate, count] :
         {std::pair(each.drawnRate, each.drawnCount), {1000, each.fixedCount}}) {
      vmsg::CSGen& gen = *gens.add_genlist();
      gen.set_type(vmsg::GEN_ATTACK);
      gen.set_param1(rate);
      gen.set_cnt(count);
    }
    const RunBoosts boosts(gens, RunBoosts::Weapon::BESIDE_HIS_OWN);
    EXPECT_EQ(boosts.loadout().hero().ATK, each.attack);
  }
}

}  // namespace
