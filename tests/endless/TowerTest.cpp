// The tower: its floors, its gold floor, the helicopter, and a run that is taken up again.
#include <malloc.h>

#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/NihilityMapLibCfgMaster.h"
#include "Classes/CfgMaster/NihilityMonsterShowCfgMaster.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/nihility/CNihilityControl.h"
#include "Classes/game/nihility/CNihilityFightScene.h"
#include "Classes/game/nihility/CNihilityGoldScene.h"
#include "Classes/game/nihility/view/CNihilityItemPanel.h"
#include "Classes/game/nihility/view/CNihilityShowPanel.h"
#include "Classes/game/task/TaskControl.h"
#include "engine/app/Director.h"
#include "server/roles/Progress.h"
#include "tests/endless/RunTest.h"

// Plays tower runs through the game's own panels and then compares three views of them: the
// screen, the client's state and the role the server has stored. A test shapes the role at login
// and changes table rows before the run begins, then goes through openTower, openGens and start,
// in this order, as each leaves the panel that the next one taps. Floors that are not themselves
// under test are rushed with raceUntil, which kills what appears and speeds up the clock. A run
// ends by fall, by giveUp or at the top, and its result is then read from the panel and from
// storedRole.
extern "C" [[gnu::weak]] size_t __sanitizer_get_current_allocated_bytes();

namespace {

using server::Role;

// The weak symbol has an address only if a sanitizer's runtime is linked in. Such a runtime brings
// its own allocator, which mallinfo2 knows nothing of, so it has to be asked first; otherwise
// uordblks gives the bytes that malloc has handed out.
size_t bytesInUse() {
  return __sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes()
                                                 : mallinfo2().uordblks;
}

class TowerTest : public RunTest {
protected:
  // Waits for the answer about an unfinished run, since that decides what normal_btn does next.
  void openTower() {
    openEntry(ENTRY_TOWER);
    waitForReply(vmsg::CMD_TOWER_QUERY_UNFINISHED);
  }
  // Only for a role without an unfinished run. With one, normal_btn first asks whether to go on,
  // and the gens are not queried until that is declined.
  void openGens() {
    game.tap("normal_btn");
    waitForReply(vmsg::CMD_ENDLESS_QUERY_GENES);
  }
  // Returns when the fight has begun. Tests that look at the arrival, or expect to be turned away,
  // tap enter_btn themselves.
  void start() {
    game.tap("enter_btn");
    waitForFight();
  }
  void enterRun() {
    openTower();
    openGens();
    start();
  }

  static TowerRun& run() { return the<CNihilityControl>().run(); }
  // A pointer cast, so another kind of scene, or none, simply gives false. This makes it fit to be
  // polled while scenes change.
  static bool isOnGoldFloor() { return dynamic_cast<CNihilityGoldScene*>(BaseScene::running()); }
  // A reference cast: it throws std::bad_cast if the scene is not a CNihilityFightScene.
  static size_t stage() { return dynamic_cast<CNihilityFightScene&>(scene()).currentStage(); }
  // Null until he has come on stage, so tests poll it or check it before they use it.
  static CEnemy* boss() {
    for (CEnemy* const monster : monsters()) {
      if (monster->isBoss()) return monster;
    }
    return nullptr;
  }

  // Whoever comes falls at once, the hero need not walk, and time flies.
  bool raceUntil(const std::function<bool()>& condition, double seconds = 60) {
    // The condition is tested before anybody is killed. A race to stage 3 therefore stops with the
    // monsters of that stage still alive.
    const auto race = [&] {
      if (condition()) return true;
      const CBaseFightScene* const fight = CBaseFightScene::running();
      // Between two scenes, and once a fight is decided, there is nothing to hurry; the game gets
      // on by itself.
      if (!fight || fight->isFightOver()) return false;
      eng::director().setTimeScale(40);
      killAll();
      // When the section is won the hero is led out to the right. Putting him at the right edge of
      // the view saves the walk, and his height stays as it is.
      if (fight->control().isTakenOver())
        hero().SetEnityPosition({fight->getViewBounds().right(), hero().position().y});
      return false;
    };
    const bool holds = game.waitFor(race, seconds);
    // Also after a timeout, so that what follows runs at normal speed again.
    eng::director().setTimeScale(1);
    return holds;
  }

  // A failed ASSERT leaves only this function, not the test that called it. Declining the offer
  // with cancel_btn is what ends the run and sends the report.
  void fall() {
    kill(hero());
    ASSERT_TRUE(shows("cancel_btn"));
    game.tap("cancel_btn");
    waitForReply(vmsg::CMD_TOWER_END);
  }
};

TEST_F(TowerTest, TheAutoFightClimbsAFloorAndIsPaidWhatTheResultShows) {
  enterRich([](Role& role) { role.mutable_player()->set_viplv(1); });
  // The wait for a package further down counts on a drop, so the chance is raised before the tower
  // is opened.
  rowsOf<CGlobalCfg>()[0].set_nihilitydropprob(10000);
  // Read before the run begins, to show below that entering costs 10.
  const uint32_t stamina = storedRole().player().remainmanual();
  openTower();
  picture("tower_panel");
  openGens();
  game.tap("gen_0/buy_btn");
  waitForReply(vmsg::CMD_ENDLESS_BUY_GENE);
  game.tap("gen_1/buy_btn");
  waitForReply(vmsg::CMD_ENDLESS_BUY_GENE);
  picture("tower_gens");
  start();
  game.run(0.5);
  picture("tower_floor");
  EXPECT_EQ(storedRole().player().remainmanual(), stamina - 10);

  // Only the client's copy of the level changes, so it is the button itself that refuses here.
  // With level 1 back, the same tap works.
  the<UserObj>().info.VIPLv = 0;
  game.tap("auto_btn");
  EXPECT_FALSE(scene().control().isAutoFighting());
  the<UserObj>().info.VIPLv = 1;
  game.tap("auto_btn");
  game.run(1);
  game.tap("cancel_btn");
  // He gets a second to come to rest; only then must his position stay the same for another
  // second.
  game.run(1);
  const eng::Point stopped = hero().position();
  game.run(1);
  EXPECT_EQ(hero().position(), stopped);

  game.tap("auto_btn");
  // A boss who has lost health shows that the auto fight has really reached him and strikes, not
  // just that he has appeared.
  ASSERT_TRUE(game.waitFor([] { return boss() && boss()->getHP() < boss()->getMaxHP(); }, 200));
  EXPECT_EQ(stage(), 3u);
  picture("tower_boss");
  ASSERT_TRUE(game.waitFor([] { return run().packageCount() == 1; }, 100));
  game.run(0.7);
  picture("tower_package");
  ASSERT_TRUE(game.waitFor(isOnGoldFloor, 60));
  waitForFight();
  game.run(5);
  picture("tower_gold");
  // The gold floor is a scene of its own, and the auto fight has to be carried over into it.
  EXPECT_TRUE(scene().control().isAutoFighting());
  ASSERT_TRUE(game.waitFor([] { return !isOnGoldFloor(); }, 60));
  waitForFight();
  EXPECT_EQ(game.textOf("info_txt"), "MISSION 2");
  // The server stores the last finished floor, so it holds 1 while the screen already says MISSION
  // 2. As nothing has been scored on the new floor yet, both scores are equal.
  EXPECT_EQ(storedRole().tower_run().floor(), 1u);
  EXPECT_EQ(storedRole().tower_run().floorscore(), storedRole().tower_run().score());

  fall();
  game.run(2);
  picture("tower_result");
  const Role role = storedRole();
  // The two gens cost 1500 together, which leaves 48500 of the 50000 coins. What the stored
  // balance has above 48500 is what the run paid, and the panel must show just that.
  EXPECT_EQ(game.textOf("CNihilityResultPanel/coin_txt"),
            std::to_string(role.player().coin() - (kCoins - 1500)));
  EXPECT_EQ(role.player().nothinglandinfo().floor(), 1u);
  EXPECT_EQ(player().nihilityInfo.score(), run().getScore());
  const auto& awards = the<CNihilityControl>().getEndRsp().awardlist();
  EXPECT_EQ(awards.size(), 4);
  // Comparing the whole stock with the award works because he held none of these things before.
  for (const auto& award : awards)
    EXPECT_EQ(server::held(role, award.elementtype(), award.elementid()), award.elementcnt());
  game.tap("sure_btn");
  waitForScene(player().sceneID);

  // They can be shown one by one, too.
  CNihilityShowPanel& show = the<CNihilityControl>().getShowPanel();
  show.open();
  // The same answer of the server is shown again, without a new run. Both panels have a sure_btn,
  // hence the paths in the taps below.
  show.showResult(the<CNihilityControl>().getEndRsp());
  ASSERT_TRUE(shows("CNihilityShowPanel/sure_btn"));
  picture("tower_packages");
  game.tap("CNihilityShowPanel/sure_btn");
  game.tap("CNihilityResultPanel/sure_btn");
  waitForScene(player().sceneID);
  openTower();
  picture("tower_panel_ranked");
}

TEST_F(TowerTest, TheNamedBossTakesAllOthersWithHim) {
  enterRich();
  // Sections of type 3 that are won in another way now begin at level 2, so the first floor has to
  // end with a boss.
  for (auto& row : rowsOf<CNihilityMapLibCfgMaster>()) {
    if (row.type() == 3 && row.wintype() != WAR_WIN_KILL_BOSS) row.set_minlevel(2);
  }
  enterRun();
  ASSERT_TRUE(raceUntil([] { return stage() == 3; }));
  game.run(3);
  // One monster falls at a time, with two seconds for the next to arrive. The limit of 50 keeps
  // the test from running on if he never comes.
  for (int killed = 0; !boss(); ++killed) {  // he waits for room on the stage
    ASSERT_LT(killed, 50);
    monsters().at(0)->Die();
    game.run(2);
  }
  // The step after next needs somebody besides the boss to kill.
  ASSERT_GT(monsters().size(), 1u);
  // The Ref keeps him alive after he has left the list of monsters, as his state is still read at
  // the end.
  const eng::Ref<CEnemy> target = boss();
  const std::vector<CEnemy*> here = monsters();
  // Takes the first in the list, or the last if the boss himself is first. With at least two
  // there, this is never the boss.
  kill(here.front() == boss() ? *here.back() : *here.front());
  game.run(0.4);
  target->Die();
  EXPECT_TRUE(monsters().empty());
  ASSERT_TRUE(game.waitFor([] { return scene().control().isTakenOver(); }, 5));
  EXPECT_EQ(target->getMyState(), ActionState::DEAD);  // though the first was down before him
  EXPECT_TRUE(game.waitFor(isOnGoldFloor, 20));
}

TEST_F(TowerTest, GoldSlimesThatRunOffPayNothing) {
  enterRich();
  enterRun();
  ASSERT_TRUE(raceUntil(isOnGoldFloor));
  waitForFight();
  game.run(0.5);
  EXPECT_LE(monsters().size(), scene().getMap().MonsterData.size()) << "one after another";
  // Taken before the one kill, so that the 5 coins at the end can come from that slime alone. The
  // wait does without raceUntil, which would kill the others too.
  const uint32_t coins = run().getCoin();
  monsters().at(0)->Die();
  ASSERT_TRUE(game.waitFor([] { return !isOnGoldFloor(); }, 60));
  EXPECT_EQ(run().getCoin(), coins + 5);
}

TEST_F(TowerTest, TheHelicopterBringsHimToHisBestFloor) {
  enterRich([](Role& role) { role.mutable_player()->mutable_nothinglandinfo()->set_floor(11); });
  openTower();
  openGens();
  // The sixth gen lies further down the list and has to be scrolled into view before it can be
  // tapped.
  dynamic_cast<eng::ui::ScrollView&>(*game.find("item_list")).jumpToBottom();
  game.run(0.2);
  game.tap("gen_5/buy_btn");
  waitForReply(vmsg::CMD_ENDLESS_BUY_GENE);
  picture("tower_gens_end");
  game.tap("enter_btn");
  waitForScene(CNihilityControl::kFloorScene);
  // 55 is the sum of the floor numbers 1 to 10, the floors he flies over, which makes 330 coins
  // before he has fought at all.
  EXPECT_EQ(run().getCoin(), 55u * 2 * 3);
  EXPECT_GE(run().getScore(), 7500u);
  EXPECT_EQ(run().packageCount(), 2u);  // all that the first ten floors owe
  game.run(1.5);
  picture("tower_sky");
  ASSERT_TRUE(game.waitFor([] { return hero().isVisible(); }, 10));
  game.run(0.3);
  picture("tower_drop");
  // The flight and the drop do not count: the clock still stands at 0 when he is already visible.
  EXPECT_EQ(scene().fightTime(), 0);
  waitForFight();
  EXPECT_EQ(monsters().at(0)->getLevel(), 13);

  giveUp();
  waitForReply(vmsg::CMD_TOWER_END);
  EXPECT_TRUE(game.has("CNihilityResultPanel"));
}

TEST_F(TowerTest, ATicketBringsTheHelicopterAndStaysInTheBag) {
  constexpr uint32_t kTicket = 401;
  enterRich([](Role& role) { server::give(role, server::item(kTicket, 2)); });
  the<CNihilityControl>().getItemPanel().open();
  waitForReply(vmsg::CMD_BAG_QUERY);
  // Without a chosen ticket the button takes no touch; the tap on the item below is what enables
  // it.
  EXPECT_FALSE(game.find("CNihilityItemPanel/enter_btn")->isTouchEnabled());
  EXPECT_EQ(game.textOf("item_401/num_txt"), "x2");
  game.tap("item_401");
  picture("tower_tickets");
  game.tap("CNihilityItemPanel/enter_btn");
  waitForScene(CNihilityControl::kFloorScene);
  EXPECT_TRUE(run().getNeedRush());
  EXPECT_FALSE(hero().isVisible());
  waitForFight();
  // This role has no best floor, so the flight sets him down on the first one.
  EXPECT_EQ(game.textOf("info_txt"), "MISSION 1");
  EXPECT_EQ(server::held(storedRole(), vmsg::THING_ITEM, kTicket), 2u);

  // The next one begins on foot.
  giveUp();
  waitForReply(vmsg::CMD_TOWER_END);
  game.tap("sure_btn");
  waitForScene(player().sceneID);
  // The wish for the helicopter belongs to one run and must not leak into the next.
  enterRun();
  EXPECT_FALSE(run().getNeedRush());
}

TEST_F(TowerTest, AnUnfinishedRunGoesOnWithoutGens) {
  // A run that was left after floor 7, along with a gen that was bought but is not to count when
  // the run goes on.
  enterRich([](Role& role) {
    vmsg::CSNothingLandEndRqst& saved = *role.mutable_tower_run();
    saved.set_floor(7);
    saved.set_score(5000);
    saved.set_coin(800);
    saved.add_awardfloor(3);
    saved.set_floorscore(5000);
    saved.set_evolutioncnt(2);
    role.add_bought_gens(2);
  });
  const Role before = storedRole();
  const uint32_t hp = player().HP;
  openTower();
  // openGens would wait in vain here, as the question about the old run comes first. Declining it
  // leads to the gens.
  game.tap("normal_btn");
  game.run(0.5);
  picture("tower_continue");
  game.tap("cancel_btn");
  waitForReply(vmsg::CMD_ENDLESS_QUERY_GENES);
  game.tap("CNihilityGenPanel/close_btn");
  game.tap("CNihilityPanel/close_btn");

  // The run is offered once more: declining and closing the panels has not thrown it away.
  openTower();
  game.tap("normal_btn");
  game.run(0.5);
  game.tap("sure_btn");
  waitForFight();
  // Compared as bytes, so that no field of the saved run can be lost or altered on taking it up.
  EXPECT_EQ(run().report(0).SerializeAsString(), before.tower_run().SerializeAsString());
  EXPECT_EQ(hero().getMaxHP(), hp);
  EXPECT_EQ(storedRole().player().remainmanual(), before.player().remainmanual() - 10);
  // The gen is neither used up nor applied; the maximum HP above is that of the plain hero.
  EXPECT_EQ(storedRole().bought_gens_size(), 1);

  // These 3 uses belong to a scene that is left before the floor is reported. The stored count
  // must be the saved 2 plus the gold floor's 1, thus 3 and not 6.
  scene().tally().evolutionUses = 3;
  ASSERT_TRUE(raceUntil(isOnGoldFloor));
  scene().tally().evolutionUses = 1;  // only those of the scene that reports
  ASSERT_TRUE(raceUntil([] { return run().getFloor() == 9; }));
  settle();
  EXPECT_EQ(storedRole().tower_run().floor(), 8u);
  EXPECT_EQ(storedRole().tower_run().evolutioncnt(), 3u);
}

TEST_F(TowerTest, GensOutlastALostLink) {
  enterRich([](Role& role) {
    holdDrawnGen(role, vmsg::GEN_WEAPON, 310, 10);
    role.add_bought_gens(1);
    role.add_bought_gens(2);
  });
  enterRun();
  // Weapon, attack and health together show whether the gens still hold after the lost link and in
  // the scenes that follow.
  const auto strength = [] {
    return std::tuple(hero().getWeaponCfgID(), hero().getObj().AtkVal, hero().getMaxHP());
  };
  const auto bought = strength();
  cutLink();
  reconnect();
  ASSERT_TRUE(raceUntil(isOnGoldFloor));
  EXPECT_EQ(strength(), bought);
  ASSERT_TRUE(raceUntil([] { return !isOnGoldFloor(); }));
  EXPECT_EQ(strength(), bought);
}

TEST_F(TowerTest, WithoutStaminaNothingIsSent) {
  enterRich([](Role& role) { role.mutable_player()->set_remainmanual(9); });
  openTower();
  openGens();
  // One point short of the 10 that a run costs. start would wait for a fight that never comes.
  game.tap("enter_btn");
  game.run(0.5);
  EXPECT_EQ(game.textOf("CommonDialog/desc_txt"), "Not enough stamina. Buy some?");
  EXPECT_EQ(timesSent(vmsg::CMD_PLAYER_QUERY_FIGHT_DETAIL), 0);
}

TEST_F(TowerTest, WhoIsNotAdmittedIsBackAmongTheOthers) {
  enterRich([](Role& role) { role.mutable_player()->set_remainmanual(9); });
  openTower();
  openGens();
  // Gets past the client's own check, so that it is the server that refuses.
  player().manual = 100;  // the server knows better
  game.forget();
  game.tap("enter_btn");
  waitForRefusal(vmsg::CMD_TOWER_START);
  game.run(0.5);
  // He had already left the city's scene when the refusal came, so he must enter it again, and
  // just once.
  EXPECT_EQ(timesSent(vmsg::CMD_SCENE_LEAVE), 1);
  EXPECT_EQ(timesSent(vmsg::CMD_SCENE_CHANGE), 1);
}

TEST_F(TowerTest, ASectionWithoutItsMapIsSkipped) {
  enterRich();
  for (auto& row : rowsOf<CNihilityMapLibCfgMaster>()) {
    if (row.type() == 1) row.set_cfgid("nowhere");
    row.set_wintype(9);
  }
  // Announced before the run, as the missing map is reported while the floor is being built.
  expectComplaint("nowhere");
  enterRun();
  EXPECT_TRUE(raceUntil(isOnGoldFloor));
}

TEST_F(TowerTest, AHundredFloorsEndTheRunAndLeaveNothingBehind) {
  enterRich([](Role& role) {
    holdDrawnGen(role, vmsg::GEN_WEAPON, 310, 10);
    role.add_bought_gens(1);
    role.add_bought_gens(2);
  });
  // With the gold floor's landscape and figure on all floors, hardly a file is read.
  for (auto& row : rowsOf<CNihilityMapLibCfgMaster>()) {
    // No floor is as low as 0, so these rows are never chosen.
    if (row.foreid() != "cave_fore") row.set_maxlevel(0);
  }
  for (auto& look : rowsOf<CNihilityMonsterShowCfgMaster>()) {
    look.set_avatar("slime_gold");
    look.clear_skills();
  }
  // Taken before the run and compared at the end: the gens' weapon and strength must not stay with
  // the hero.
  const auto before = heroRecord();
  enterRun();
  EXPECT_EQ(hero().getWeaponCfgID(), 310u);

  // Measured on gold floors, which are all alike.
  std::vector<size_t> bytes;
  for (const uint32_t floor : {30u, 100u}) {
    // A fight time above 0 means that the scene is fully built, so both measurements see the same
    // state. What the test kit has gathered is dropped first, or it would count as growth.
    const auto isThere = [&] {
      game.forget();
      return run().getFloor() == floor && isOnGoldFloor() && scene().fightTime() > 0;
    };
    ASSERT_TRUE(raceUntil(isThere, 1000));
    bytes.push_back(bytesInUse());
  }
  // 70 floors lie between the two, so the limit allows little more than 4 kB a floor.
  EXPECT_LT(bytes[1], bytes[0] + 300'000);

  // Nobody kills the hero here; the result must come by itself after floor 100.
  ASSERT_TRUE(raceUntil([&] { return game.has("CNihilityResultPanel"); }));
  game.run(2);
  picture("tower_top");
  EXPECT_EQ(player().nihilityInfo.floor(), 100u);
  // One package for every five floors: 100 / 5 = 20.
  EXPECT_EQ(run().packageCount(), 20u);
  EXPECT_EQ(heroRecord(), before);
}

TEST_F(TowerTest, ItsGuideLeadsToTheFirstFloor) {
  enterGame([](Role& role) {
    *role.mutable_task() = server::taskRecord(13, vmsg::TASK_COMMITTABLE);
    role.mutable_player()->set_level(12);
  });
  the<TaskControl>().sendCommitTaskRqst();
  acceptNewModule();
  // The fourth step is the one that leads into the fight, and with it the guide must be over.
  for (int step = 0; step < 4; ++step) followGuide();
  waitForFight();
  EXPECT_FALSE(the<GuideControl>().isGuideDuring());
}

}  // namespace
