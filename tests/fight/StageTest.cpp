// A stage from the hero's arrival to its stars or its loss.
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightMapScene.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "Classes/game/warmap/result/CFailPanel.h"
#include "Classes/game/warmap/result/CResultPanel.h"
#include "engine/app/Director.h"
#include "server/roles/Awards.h"
#include "server/roles/Profile.h"
#include "tests/player/FightTest.h"

using namespace eng;

// Plays whole stages from the way in to the result, mostly through fightUntil and waitFor, which
// go on until a condition holds. The tests follow the scene from section to section by whether the
// hero's control is taken over, then compare what the client reports at the end with its tally,
// the panels shown and the role stored on the server.
class StageTest : public FightTest {
protected:
  // The cast to a reference throws if another kind of fight is running, so a test stops there
  // instead of reading a wrong scene.
  static CFightMapScene& stage() { return dynamic_cast<CFightMapScene&>(scene()); }
  static bool isResultShown() { return the<CLevelControl>().getResultPanel().isOpen(); }
  static bool isFailureShown() { return the<CLevelControl>().getFailPanel().isOpen(); }
};

TEST_F(StageTest, TheFirstStageIsWonByPadAndFireButton) {
  enterStage(1, [](server::Role& role) { role.mutable_player()->set_viplv(1); });
  EXPECT_FALSE(game.has("auto_btn"));  // only the tower fights by itself
  game.savePicture("fight_arrival.png");
  ASSERT_TRUE(fightUntil([] { return scene().tally().kills == 1; }));
  game.savePicture("fight_first_kill.png");

  ASSERT_TRUE(fightUntil([] { return scene().control().isTakenOver(); }));
  game.run(0.5);
  game.savePicture("fight_walk.png");
  ASSERT_TRUE(fightUntil([] { return stage().currentStage() == 2; }, 10));
  // The walk ends 300 to the right of the new section's left border, and the view has to line up
  // with that border exactly, without a remainder of the scrolling.
  EXPECT_EQ(hero().position().x, scene().getViewBounds().x + 300);
  EXPECT_EQ(scene().getShownGround().x, scene().getViewBounds().x);

  ASSERT_TRUE(fightUntil([] { return scene().isFightOver(); }));
  // The victory is shown at half speed. The normal speed has to be back by the time the server's
  // answer is in, as checked below.
  EXPECT_EQ(director().timeScale(), 0.5f);
  game.run(1);
  game.savePicture("fight_victory.png");
  waitForReply(vmsg::CMD_WAR_MAP_END);

  const vmsg::CSWarMapEndRqst& report = the<CFightObj>().getCheckInfo();
  EXPECT_EQ(report.score(), 3u);
  // The report and the tally are kept apart, so they are compared here.
  EXPECT_EQ(report.monsterinfos(0).monstercnt(), scene().tally().kills);
  EXPECT_EQ(report.hidenawardcell_size(), 3);
  EXPECT_EQ(timesSent(vmsg::CMD_WAR_MAP_END), 1);
  EXPECT_EQ(director().timeScale(), 1.f);
  // The panel comes some time after the server's answer, so it gets a wait of its own.
  EXPECT_TRUE(game.waitFor(isResultShown, 20));
  EXPECT_EQ(storedRole().stages(0).score(), 3u);
  game.run(6);
  game.savePicture("fight_result.png");
}

TEST_F(StageTest, TheWalkEndsHisFireUntilItIsPressedAnew) {
  enterStage(1);
  game.press("Space");
  game.press("D");
  ASSERT_TRUE(game.waitFor([] {
    // Repeated at every question, since more monsters may arrive before the walk begins.
    for (CEnemy* const monster : monsters()) kill(*monster);
    return scene().control().isTakenOver();
  }));
  ASSERT_TRUE(game.waitFor([] { return stage().currentStage() == 2; }, 10));
  game.run(1);
  // Both keys are still held. The walking is taken up again after the takeover, but the fire needs
  // a new press.
  EXPECT_TRUE(hero().IsWalking());
  EXPECT_FALSE(hero().isShooting());
  game.release("Space");
  game.press("Space");
  game.run(0.5);
  EXPECT_TRUE(hero().isShooting());
}

TEST_F(StageTest, WhoFallsOnTheWalkMayBeRevived) {
  enterStage(1, [](server::Role& role) { give(role, {server::item(vmsg::ITEM_ID_RELIVE, 1)}); });
  steer({1, 0});
  ASSERT_TRUE(game.waitFor([] {
    for (CEnemy* const monster : monsters()) kill(*monster);
    return scene().control().isTakenOver();
  }));
  // He dies while the scene steers him, so the revival has to fit into a walk that is only half
  // done.
  kill(hero());
  ASSERT_TRUE(game.waitFor([this] { return game.has("revive_btn"); }, 5));
  game.savePicture("fight_revival_on_the_walk.png");
  game.tap("revive_btn");
  waitForReply(vmsg::CMD_WAR_MAP_RELIVE);

  // Once revived he must finish the walk: the control is given back, and the scene stands in the
  // second section and not between the two.
  ASSERT_TRUE(game.waitFor([] { return !scene().control().isTakenOver(); }, 10));
  EXPECT_EQ(stage().currentStage(), 2u);
}

TEST_F(StageTest, TheBossIsAnnouncedAndHisFallWins) {
  enterStage(5, [](server::Role& role) { role.mutable_player()->set_level(20); });
  ASSERT_TRUE(fightUntil([this] { return game.has("boss_warning"); }));
  game.run(0.2);
  game.savePicture("fight_boss_warning.png");
  // The warning comes before the boss bar, so the two waits also check their order.
  ASSERT_TRUE(fightUntil([this] { return game.has("boss_hp"); }));
  game.savePicture("fight_boss.png");

  ASSERT_TRUE(fightUntil([] { return scene().isFightOver(); }));
  EXPECT_TRUE(monsters().empty());
  // The bar has to go with the boss and must not stay over the victory.
  EXPECT_FALSE(game.has("boss_hp"));
  waitForReply(vmsg::CMD_WAR_MAP_END);
  EXPECT_NE(the<CFightObj>().getCheckInfo().bossid(), 0u);
}

TEST_F(StageTest, AnEliteStageReportsItsStarsByItsOwnRequest) {
  enterOpenCity([](server::Role& role) {
    role.mutable_player()->set_level(60);
    role.mutable_player()->set_newestwarmapid(15);
  });
  the<CLevelControl>().enterEliteStage(1);
  waitForFight();
  ASSERT_TRUE(fightUntil(
      [] {
        for (CEnemy* const monster : monsters()) kill(*monster);
        return scene().isFightOver();
      },
      200));
  waitForReply(vmsg::CMD_WAR_MAP_END_ELITE);
  // The elite stage has its own end request, and the ordinary one must not be sent beside it.
  EXPECT_EQ(timesSent(vmsg::CMD_WAR_MAP_END), 0);
  EXPECT_GT(the<CFightObj>().getScore(), 0u);
  EXPECT_TRUE(isResultShown());
}

TEST_F(StageTest, TheTimeLimitLosesIt) {
  enterStage(1);
  // Nobody moves the hero in this test, and after 3.5 idle seconds the hint to go on is there.
  game.run(3.5);
  EXPECT_TRUE(game.has("go_tip"));
  // The result of the wait isn't looked at, but the fight time below tells: it must stop at 301
  // seconds, well before the 400 allowed here.
  game.waitFor([] { return scene().isFightOver(); }, 400);
  EXPECT_NEAR(scene().fightTime(), 301, 0.1);
  waitForReply(vmsg::CMD_WAR_MAP_END);
  EXPECT_TRUE(isFailureShown());
  EXPECT_TRUE(the<CFightControl>().isLastFightFailed());
}

TEST_F(StageTest, APauseStopsTimeAndGivingUpLeadsStraightHome) {
  enterStage(1);
  game.tap("pause_btn");
  const float paused = scene().fightTime();
  game.run(2);
  game.savePicture("fight_pause.png");
  // Compared for equality, since not even one frame may be added during the pause.
  EXPECT_EQ(scene().fightTime(), paused);
  game.tap("resume_btn");
  game.run(1);
  EXPECT_GT(scene().fightTime(), paused);

  game.tap("pause_btn");
  game.run(1);
  game.tap("giveup_btn");
  // Giving up goes to the city without the failure panel, and the role's progress on the server
  // stays at 0.
  waitForScene(the<UserObj>().info.sceneID);
  EXPECT_FALSE(isFailureShown());
  EXPECT_EQ(storedRole().player().newestwarmapid(), 0u);
}

TEST_F(StageTest, AFingerThatLeavesThePauseButtonDuringTheWalkPausesNothing) {
  enterStage(1);
  // The finger stays down until the walk has taken the control away, then leaves the button. If
  // that still counted as a tap, the pause would hold the walk, and the second section wouldn't be
  // reached within 10 seconds.
  game.hold(3, "pause_btn");
  ASSERT_TRUE(fightUntil([] { return scene().control().isTakenOver(); }));
  game.lift(3);
  EXPECT_TRUE(game.waitFor([] { return stage().currentStage() == 2; }, 10));
}

TEST_F(StageTest, WhenTimeRunsOutDuringTheWalkTheFailureCanBeLeft) {
  enterStage(1);
  ASSERT_TRUE(fightUntil([] { return scene().control().isTakenOver(); }));
  // One huge step takes the clock past the limit in the middle of the walk, with no need to play
  // five minutes.
  scene().update(301);
  waitForReply(vmsg::CMD_WAR_MAP_END);
  ASSERT_TRUE(isFailureShown());
  game.run(2.5);                                                // a curtain that has begun passes
  EXPECT_EQ(scene().getLayer(LAYER_ID_TOP)->childCount(), 0u);  // nothing takes its touches
  EXPECT_FALSE(hero().IsWalking());
}

TEST_F(StageTest, ACompanionWalksAlongAndHisDeathEndsNothing) {
  enterGame();
  const uint32_t other = otherPlayer("Ruby").uin;
  // The companion's data, the level and the kind of fight are set before the query is sent, since
  // this way in goes past enterStage.
  the<CLevelObj>().setFriendDetailInfo(server::detailInfo(storedRole(other)));
  the<CLevelObj>().setEnterLevelID(1);
  the<CFightObj>().setFightType(FightType::STAGE);
  the<CFightControl>().getFightProxy().sendQueryPlayerFightInfo();
  waitForFight();

  ASSERT_TRUE(fightUntil([] { return stage().currentStage() == 2; }));
  CMainHero* const companion = scene().roster().getFriend();
  ASSERT_TRUE(companion);
  // He starts the section 100 behind the hero; the 20 allow for steps taken since.
  EXPECT_NEAR(companion->position().x, hero().position().x - 100, 20);
  ASSERT_TRUE(fightUntil([] { return !monsters().empty() && hero().isShooting(); }));
  game.savePicture("fight_companion.png");
  // A cast time above 0 marks a skill that was used at least once, so the wait ends when the
  // companion has used every one he has.
  const auto hasCast = [](const CQSkillCell& skill) { return skill.LastCastTime > 0; };
  EXPECT_TRUE(
      fightUntil([&] { return std::ranges::all_of(companion->skills().cells(), hasCast); }));

  kill(*companion);
  // The roster gives null once he is gone. The pointer from above must not be used from here on.
  ASSERT_TRUE(fightUntil([] { return !scene().roster().getFriend(); }, 5));
  // The fight goes on without him and can still be won.
  ASSERT_TRUE(fightUntil([] { return scene().isFightOver(); }));
  waitForReply(vmsg::CMD_WAR_MAP_END);
  EXPECT_EQ(the<CFightObj>().getCheckInfo().hidenawardcell_size(), 0);
}

TEST_F(StageTest, LeavingDuringTheVictoryEndsTheSlowMotion) {
  enterStage(1);
  ASSERT_TRUE(fightUntil([] { return scene().isFightOver(); }));
  // The scene is left right after the victory, while time still runs at half speed. That speed
  // belongs to the director and not to the scene, so without a reset the city would be slow too.
  SceneManager::sharedSceneManager().enterScene(the<UserObj>().info.sceneID);
  waitForScene(the<UserObj>().info.sceneID);
  EXPECT_EQ(director().timeScale(), 1.f);
}

TEST_F(StageTest, AHeroWithoutFigureStaysInTheCity) {
  enterGame();
  the<UserObj>().info.showID = 77;
  the<CFightObj>().setFightType(FightType::STAGE);
  the<CFightObj>().setFightMapID(1);
  SceneManager::sharedSceneManager().enterScene(10101);
  game.run(5);
  // The change of scene has to be given up as a whole: no fight is running, and the scene from
  // before is still there.
  EXPECT_FALSE(CBaseFightScene::running());
  EXPECT_EQ(BaseScene::running()->getSceneID(), the<UserObj>().info.sceneID);
}
