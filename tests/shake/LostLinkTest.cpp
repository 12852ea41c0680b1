// The link is cut and the server is killed in every kind of scene, while one loads, and as a fight
// starts or ends. The player comes back and goes on, and nothing is lost, paid or given twice.
#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "Classes/basic/net/QBaseProxy.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/game/city/CityScene.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/fight/hud/Rescue.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/login/LoginScene.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/mail/MailControl.h"
#include "Classes/game/tutorial/Lesson.h"
#include "engine/app/Director.h"
#include "server/roles/Mails.h"
#include "tests/shake/Mishaps.h"

namespace {

using namespace vmsg;
using testing::Combine;
using testing::ValuesIn;

bool isLoading() { return SceneManager::sharedSceneManager().isLoading(); }

// --- In every kind of scene

class LinkLostInPlace : public MishapTest, public testing::WithParamInterface<Place> {
protected:
  // Their fights are the server's, and end for whoever has left it.
  static bool isShared() {
    return GetParam().sceneType == SCENE_BOSS_WAR || GetParam().sceneType == SCENE_GUARD;
  }

  // A fight that can stand still while the link is down, as nobody else takes part in it. Cities
  // and the title are no fights and count as neither kind.
  static bool isPlayedAlone() { return GetParam().isFight() && !isShared(); }

  // Compares the type and not the id, so any scene of the same kind will do.
  static bool isThere() {
    return BaseScene::running()->getSceneType() == static_cast<unsigned>(GetParam().sceneType);
  }

  // Does nothing where there is no loading to strike at: for the title, or if setting out has
  // already led to the scene. A failed ASSERT leaves only this helper, and the test goes on after
  // it.
  void strikeWhileLoading() {
    if (GetParam().sceneType == SCENE_LOGIN || (isThere() && !isLoading())) return;
    ASSERT_TRUE(game.waitFor(isLoading, 10));
    strike(Blow::KILL);
    reconnect();
  }

  // Until the player has answered, at least.
  void expectToRest() {
    // The open dialog shows that the game has noticed the loss. Before that the fight may rightly
    // go on, so the state is not taken earlier.
    ASSERT_TRUE(game.waitFor([] { return the<CommonDialog>().isOpen(); }, 5));
    // The fight's time, then x and y of each fighter: two fighters give five numbers. One who
    // joins or leaves changes the length, so that is noticed as well as a step.
    const auto everybody = [] {
      std::vector<float> state = {scene().fightTime()};
      for (const CQStageEntity& fighter : scene().roster().getStageEntities())
        state.insert(state.end(), {fighter.position().x, fighter.position().y});
      return state;
    };
    const std::vector<float> before = everybody();
    game.run(3);
    EXPECT_EQ(everybody(), before);
  }

  void expectToGetHome() {
    takeHome();
    expectViewOfStoredRole();
  }
};

// Strikes on the way, then twice on the spot. Shared fights are spared on the way, since losing
// the link there would end them before arriveAt(); LinkLostBeforeSharedFight covers that case.
TEST_P(LinkLostInPlace, OnTheWayAndThere) {
  prepareFor(GetParam(), giveEverything);
  setOutFor(GetParam());
  if (!isShared()) strikeWhileLoading();
  arriveAt(GetParam());
  // The second blow falls on a link that has already been restored once, so a return that leaves
  // something half done shows here.
  for (const Blow blow : {Blow::CUT, Blow::KILL}) {
    strike(blow);
    // Must come before reconnect(), which would let the fight go on.
    if (isPlayedAlone()) expectToRest();
    if (GetParam().sceneType != SCENE_LOGIN) reconnect();
    game.run(0.5);
    // The player is out of a shared fight after the first blow, so there is nothing left to strike
    // and no scene to be back in.
    if (isShared()) break;
    EXPECT_TRUE(isThere());
    // Being in the scene is not enough: the hero must obey again. The first lesson is left out of
    // this check.
    if (isPlayedAlone() && scene().getSceneID() != lesson::kFirstScene) EXPECT_TRUE(shoots());
  }
  expectToGetHome();
}

INSTANTIATE_TEST_SUITE_P(, LinkLostInPlace, ValuesIn(PlacesTest::places()),
                         testing::PrintToStringParamName());

// Here the player need not arrive at all. It is enough that he gets home with what the server has
// stored.
class LinkLostBeforeSharedFight : public LinkLostInPlace {};

TEST_P(LinkLostBeforeSharedFight, WhileItLoads) {
  prepareFor(GetParam(), giveEverything);
  setOutFor(GetParam());
  strikeWhileLoading();
  expectToGetHome();
}

INSTANTIATE_TEST_SUITE_P(, LinkLostBeforeSharedFight,
                         testing::Values(PlacesTest::placeCalled("WorldBoss"),
                                         PlacesTest::placeCalled("Defence")),
                         testing::PrintToStringParamName());

// --- As a fight starts and ends

struct Mode {
  const char* place;
  // The test arms its mishap for this command. With 0, as for the dungeon, it does not wait for a
  // recovery before the fight.
  uint32_t start;  // 0 where that changes nothing
  uint32_t end;
  // Decides whether the test kills the monsters or lets the hero fall, and so which result panel
  // must come.
  bool isWon;
  const char* result;  // the panel that tells of the end
};

constexpr Mode kModes[] = {
    {"Stage", CMD_WAR_MAP_START, CMD_WAR_MAP_END, true, "CResultPanel"},
    {"Elite", CMD_WAR_MAP_START_ELITE, CMD_WAR_MAP_END_ELITE, false, "CFailPanel"},
    {"Dungeon", 0, CMD_WAR_MAP_PASS_DAILY_INSTANCE, true, "CResultPanel"},
    {"Endless", CMD_ENDLESS_START, CMD_ENDLESS_END, false, "CFightEndlessResultPanel"},
    {"Tower", CMD_TOWER_START, CMD_TOWER_END, false, "CNihilityResultPanel"},
    {"Arena", CMD_ARENA_START_FIGHT, CMD_ARENA_END_FIGHT, false, "CArenaResultPanel"},
};

class LinkLostInMode : public MishapTest,
                       public testing::WithParamInterface<std::tuple<Mode, Mishap>> {
protected:
  // Monsters are killed at each poll, because new ones can appear until the fight is over.
  void win() {
    fightUntil([] {
      for (CEnemy* const monster : monsters()) kill(*monster);
      return scene().isFightOver();
    });
  }
};

TEST_P(LinkLostInMode, AtItsStartItsEndAndItsResult) {
  const auto& [mode, mishap] = GetParam();
  const Place& place = placeCalled(mode.place);
  prepareFor(place, giveEverything);
  // Armed before setting out, as the start is asked for on the way into the fight. The recovery
  // then comes before arriveAt(), which waits for a scene that may depend on the answer.
  strikeAt(mode.start, mishap);
  setOutFor(place);
  if (mode.start != 0) recover();
  arriveAt(place);

  strikeAt(mode.end, mishap);
  if (mode.isWon)
    win();
  else
    scene().doHeroDieFail();
  recover();
  // The server has closed the fight, whether it was the request or the answer that got lost. If it
  // were still open, the end would not have been made up for.
  EXPECT_FALSE(storedRole().has_fight());
  // Hidden boxes come first, and want a tap.
  const auto showsResult = [this, name = mode.result] {
    // Taps only while the panel is missing, so the tap cannot press anything on the panel itself.
    if (!game.has(name)) game.tap(eng::Point{640, 20});
    return game.has(name);
  };
  ASSERT_TRUE(game.waitFor(showsResult, 15));

  // A second blow while the result is shown. Coming back must leave the panel open, or the player
  // would never see what he has won.
  strike(mishap.blow);
  reconnect();
  EXPECT_TRUE(game.has(mode.result));
  takeHome();
  expectViewOfStoredRole();
}

INSTANTIATE_TEST_SUITE_P(, LinkLostInMode, Combine(ValuesIn(kModes), ValuesIn(Mishap::all())),
                         [](const auto& each) {
                           // place is a bare character pointer, so it becomes a string before the
                           // mishap's name is added.
                           return std::string(std::get<Mode>(each.param).place) +
                                  std::get<Mishap>(each.param).name;
                         });

// --- In the middle of a fight

class LinkLostInFight : public MishapTest {
protected:
  // Returns right after the tap, without waiting for the login. That lets a test act in the gap
  // between the new link and the server's reply to it.
  void tapReconnect() {
    ASSERT_TRUE(game.waitFor([] { return the<CommonDialog>().isOpen(); }, 5));
    game.run(0.5);
    game.tap("CommonDialog/yes_btn");
  }
};

TEST_F(LinkLostInFight, ARevivalIsPaidOnceAndHappens) {
  goTo(placeCalled("Stage"), giveEverything);
  // All mishaps strike in the same fight, one revival after another, so each must leave the hero
  // and the fight fit for the next.
  for (const Mishap& mishap : Mishap::all()) {
    SCOPED_TRACE(mishap.name);
    kill(hero());
    game.run(3);
    // Armed after the death and before the purchase, so that it hits this revival's request.
    strikeAt(CMD_WAR_MAP_RELIVE, mishap);
    Rescue::revival().buy(scene());
    recover();
    EXPECT_FALSE(hero().checkIsDied());
    game.run(5);  // nothing can harm him at first
  }
}

// Its answer is lost, and with the link the war: he need not even come back for his gold.
TEST_F(LinkLostInFight, ARevivalInTheWarThatNobodyHeardOfIsPaidBack) {
  const Place& war = placeCalled("WorldBoss");
  prepareFor(war, giveEverything);
  for (const Blow blow : {Blow::CUT, Blow::KILL}) {
    setOutFor(war);
    arriveAt(war);
    // Read inside the war, so that whatever the way in has cost or brought does not count.
    const uint32_t gold = storedRole().gold().gold();
    kill(hero());
    // With the answer lost, the server has already handled the revival when the link breaks. The
    // gold must be back before the player returns, so it is compared ahead of reconnect().
    strikeAt(CMD_BOSS_RELIVE, {"", blow, Loss::ANSWER});
    tapWhenInReach("revive_btn");
    tapWhenInReach("CommonDialog/yes_btn");
    waitForStrike();
    EXPECT_EQ(storedRole().gold().gold(), gold);
    reconnect();
    takeHome();
    expectViewOfStoredRole();
  }
}

TEST_F(LinkLostInFight, ARunThatStartsLateHasItsGens) {
  constexpr uint32_t kDefenceGen = 2, kLentWeapon = 710;
  const Place& place = placeCalled("Endless");
  prepareFor(place, [](server::Role& role) {
    role.add_bought_gens(kDefenceGen);
    buyGenWeapon(role, kLentWeapon);
  });
  // Taken before the run, as the measure for what the bought gen adds to the hero.
  const uint32_t ownHP = the<UserObj>().info.HP;
  // The server knows of the run, but the game has not heard so. The gens and the lent weapon must
  // still reach the hero once the start is made up for.
  strikeAt(CMD_ENDLESS_START, {"", Blow::KILL, Loss::ANSWER});
  setOutFor(place);
  recover();
  arriveAt(place);
  EXPECT_GT(hero().getMaxHP(), ownHP);
  EXPECT_EQ(hero().getWeaponCfgID(), kLentWeapon);
}

TEST_F(LinkLostInFight, AFinishedFloorIsReportedAfterwards) {
  goTo(placeCalled("GoldFloor"), giveEverything);
  // The report itself is lost, so the server has no tower run until the game sends it again: first
  // none, then floor 1.
  strikeAt(CMD_TOWER_REPORT, {"", Blow::CUT, Loss::REQUEST});
  // Only shortens the wait for the floor to be finished. It is set back before the checks, as the
  // scale belongs to the director and would speed up all that follows.
  eng::director().setTimeScale(10);
  waitForStrike();
  eng::director().setTimeScale(1);
  EXPECT_FALSE(storedRole().has_tower_run());
  reconnect();
  settle();
  EXPECT_EQ(storedRole().tower_run().floor(), 1u);
}

TEST_F(LinkLostInFight, APausedOneWaitsForThePlayer) {
  goTo(placeCalled("Stage"), giveEverything);
  game.tap("pause_btn");
  const float time = scene().fightTime();
  strike(Blow::KILL);
  game.run(5);
  EXPECT_EQ(scene().fightTime(), time);
  reconnect();
  // Coming back must not end the pause the player chose himself; only his tap on resume_btn does.
  EXPECT_EQ(scene().fightTime(), time);
  EXPECT_TRUE(eng::director().isPaused());
  game.tap("resume_btn");
  EXPECT_FALSE(eng::director().isPaused());
}

TEST_F(LinkLostInFight, WhoeverClosesTheDialogIsAtTheTitleAlsoOutOfAPause) {
  goTo(placeCalled("Stage"), giveEverything);
  game.tap("pause_btn");
  strike(Blow::CUT);
  ASSERT_TRUE(game.waitFor([] { return the<CommonDialog>().isOpen(); }, 5));
  game.run(0.5);
  // A tap beside the dialog must not close it, or the player would be left in a fight without a
  // link and without a question.
  game.tap(eng::Point{20, 20});  // beside it
  EXPECT_TRUE(the<CommonDialog>().isOpen());
  game.savePicture("link_lost.png");
  game.tap("CommonDialog/close_btn");
  waitForScene(LoginScene::kSceneID);
  takeHome();
  expectViewOfStoredRole();
}

TEST_F(LinkLostInFight, AnAutoFightWaitsToo) {
  goTo(placeCalled("Tower"), giveEverything);
  game.tap("auto_btn");
  strike(Blow::CUT);
  tapReconnect();
  // Checked only once the login is answered, since until then the fight is still held up.
  waitForReply(CMD_PLAYER_QUICK_LOGIN);
  EXPECT_TRUE(scene().control().isAutoFighting());
}

TEST_F(LinkLostInFight, TheWayToTheNextSectionIsWalkedAfterwards) {
  goTo(placeCalled("Stage"), giveEverything);
  // Kills at each poll until the game has taken the hero over to walk him on. The link is cut in
  // that moment, and the control must come back to the player afterwards.
  const auto isWalkingOn = [] {
    for (CEnemy* const monster : monsters()) kill(*monster);
    return scene().control().isTakenOver();
  };
  ASSERT_TRUE(fightUntil(isWalkingOn));
  strike(Blow::CUT);
  reconnect();
  EXPECT_TRUE(game.waitFor([] { return !scene().control().isTakenOver(); }, 10));
}

TEST_F(LinkLostInFight, AnEndBetweenTheNewLinkAndItsLoginIsNotRefused) {
  goTo(placeCalled("Stage"), giveEverything);
  strike(Blow::CUT);
  tapReconnect();
  // The link is new, but the login on it has not been waited for. An end sent now must still be
  // accepted, and its panel must come.
  scene().doHeroDieFail();
  EXPECT_TRUE(game.waitFor([this] { return game.has("CFailPanel"); }, 10));
}

// The key has changed unheard. What was asked before must not be done for whoever logs in next.
TEST_F(LinkLostInFight, WhenTheWayBackFailsTooTheLoginBeginsAnew) {
  goTo(placeCalled("RoleChoice"), giveEverything);
  takeHome();
  const uint64_t coins = storedRole().player().coin();
  strike(Blow::CUT);
  // Asked while the link is down, so it has to wait for the way back. The way back then fails as
  // well, and this purchase must be dropped with it.
  Request(CMD_PLAYER_BUY_COIN, {.uin = the<UserObj>().info.uin});
  strikeAt(CMD_PLAYER_QUICK_LOGIN, {"", Blow::KILL, Loss::ANSWER});
  tapReconnect();
  waitForScene(LoginScene::kSceneID);
  takeHome();
  // One more loss and return, in case the old request is still waiting and would go out with the
  // next reconnection. Unchanged coins show that it was never done.
  strike(Blow::CUT);
  reconnect();
  EXPECT_EQ(storedRole().player().coin(), coins);
}

TEST_F(LinkLostInFight, WhoeverMayNotComeBackReadsWhy) {
  goTo(placeCalled("Stage"), giveEverything);
  // The same uin logs in elsewhere, so the quick login that follows is turned down and the player
  // ends at the title.
  otherPlayer(the<UserObj>().info.uin);  // on another device
  strike(Blow::CUT);
  tapReconnect();
  waitForScene(LoginScene::kSceneID);
  ASSERT_TRUE(game.waitFor([this] { return game.has("CommonDialog/desc_txt"); }, 10));
  EXPECT_EQ(game.textOf("CommonDialog/desc_txt"), "Please log in again.");
}

TEST_F(LinkLostInFight, AMailThatComesMeanwhileIsNotHidden) {
  enterOpenCity([](server::Role& role) {
    server::sendMail(role, "Old", "");
    // A read mail gives del_btn something to delete, and does not count among the unread ones.
    role.mutable_mails()->rbegin()->set_is_read(true);
  });
  openEntry(ENTRY_MAIL);
  waitForReply(CMD_MAIL_QUERY);
  const unsigned before = the<MailControl>().getMailObj().getUnReadMailNum();
  strikeAt(CMD_MAIL_DELETE_ALL, {"", Blow::CUT, Loss::ANSWER});
  game.tap("MailUIPanel/del_btn");
  waitForStrike();
  // The new mail arrives after the deletion was asked for and before its answer is made up for.
  // Neither the repeated request nor the late answer may take it away, hence one more unread than
  // before.
  world().run([](server::Turn& turn) {
    server::sendMail(turn.roleOf(the<UserObj>().info.uin), "New", "");
  });
  reconnect();
  settle();
  EXPECT_EQ(the<MailControl>().getMailObj().getUnReadMailNum(), before + 1);
}

TEST_F(LinkLostInFight, ANewAreaIsWhereHeStaysAlsoWhenNobodyHeardOfIt) {
  enterOpenCity();
  // The server never hears of the move, so it still has the old area stored. Coming back must not
  // throw the player into that one.
  strikeAt(CMD_SCENE_CHANGE, {"", Blow::CUT, Loss::REQUEST});
  const uint32_t first = BaseScene::running()->getSceneID();
  dynamic_cast<CityScene&>(*BaseScene::running())
      .moveToScene(the<OSDCfgMaster>().getNextOSDCfg(first)->sceneid());
  waitForStrike();
  reconnect();
  settle();
  EXPECT_NE(BaseScene::running()->getSceneID(), first);
  EXPECT_EQ(the<UserObj>().info.sceneID, BaseScene::running()->getSceneID());
}

// --- On the way in

class LinkLostAtLogin : public MishapTest, public testing::WithParamInterface<Mishap> {};

TEST_P(LinkLostAtLogin, EachStepCanBeTakenAgain) {
  goTo(placeCalled("Title"));
  // Takes whichever step the screen offers, including the dialogs that a mishap leaves behind. It
  // holds still under the loading cover.
  const auto press = [this] {
    if (!BasePanel::getIsInLoading())
      tapAny({"yes_btn", "ok_btn", "enter_btn", "create_btn", "login_btn"});
  };
  constexpr uint32_t kSteps[] = {CMD_LOGIN, CMD_PLAYER_QUERY_ROLES, CMD_PLAYER_REGISTER,
                                 CMD_PLAYER_QUERY};
  for (const uint32_t step : kSteps) {
    strikeAt(step, GetParam());
    // Presses until the step's command has gone out, at most 20 times. If it never does,
    // waitForStrike() has nothing to find.
    for (int tries = 0; tries < 20 && timesSent(step) == 0; ++tries) {
      press();
      game.run(0.7);
    }
    waitForStrike();
    game.run(0.5);
    EXPECT_FALSE(BasePanel::getIsInLoading()) << step;
  }
  takeHome();
  // The registration is among the steps, and with its answer lost the hero exists already. Trying
  // again must not make a second one.
  EXPECT_EQ(world().store().rolesOf(the<UserObj>().info.uid).size(), 1u);
}

INSTANTIATE_TEST_SUITE_P(, LinkLostAtLogin, ValuesIn(Mishap::all()),
                         testing::PrintToStringParamName());

class SilenceAtLogin : public MishapTest, public testing::WithParamInterface<Place> {};

// Nobody has closed the link, but nothing comes any more. His hero is made once, however often he
// taps, and the title takes him back.
TEST_P(SilenceAtLogin, LocksNobodyInAndMakesOneHero) {
  goTo(GetParam());
  const auto goOn = [this] { return tapAny({"create_btn", "enter_btn"}); };
  // The server is no longer stepped along with the game: the link stays open, but nothing is read
  // or answered.
  game.keepInStep([] {});
  EXPECT_TRUE(goOn());
  game.run(12);
  tapAny({"dice_btn"});
  // The second tap comes while the first is still unanswered. Whether it hits a button does not
  // matter, only that it makes no second hero.
  goOn();
  game.run(25);
  EXPECT_EQ(game.textOf("CommonDialog/desc_txt"), TextStr(1107));
  // The server runs again and finds what was sent during the silence. This has to come before
  // takeHome(), which needs answers.
  game.keepInStep([this] { stepServer(); });
  takeHome();
  EXPECT_EQ(world().store().rolesOf(the<UserObj>().info.uid).size(), 1u);
}

INSTANTIATE_TEST_SUITE_P(, SilenceAtLogin,
                         testing::Values(PlacesTest::placeCalled("RoleCreation"),
                                         PlacesTest::placeCalled("RoleChoice")),
                         testing::PrintToStringParamName());

}  // namespace
