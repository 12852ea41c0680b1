// Players who share a scene see each other.
#include "Classes/game/city/EntryScene.h"
#include "Classes/game/login/LoginScene.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Defence.h"
#include "tests/player/WorldTest.h"
#include "tests/town/TownTest.h"

using namespace eng;
using server::Player;

namespace {

using Asked = vmsg::CSSceneOSDRequest;

// Only asks the server for the change; where the player stands there is told separately, by
// stand().
void goTo(Player& player, unsigned scene) {
  server::Request request;
  request.mutable_sceneosdrequest()->mutable_playerchangescene_rqst()->set_newsceneid(scene);
  player.ask(vmsg::CMD_SCENE_CHANGE, request);
}

// With a false uin, which the server must not pass on.
template <class Step>
void act(Player& player, uint32_t command, Step* (Asked::*member)(), int x, int directionX = 0) {
  server::Request request;
  // The member pointer chooses which step of the request is filled in, so one function serves
  // moves, stops, shots and skills.
  Step& step = *(request.mutable_sceneosdrequest()->*member)();
  step.set_uin(7);
  step.mutable_scenepoint()->set_xpos(x);
  step.mutable_scenepoint()->set_ypos(150);
  step.mutable_direct()->set_xpos(directionX);
  step.mutable_direct()->set_ypos(0);
  // Only some steps have a skill ID; for the others this line is left out at compile time.
  if constexpr (requires { step.set_skillid(1); }) step.set_skillid(1);
  player.ask(command, request);
}

void stand(Player& player, int x, int directionX = 0) {
  act(player, vmsg::CMD_SCENE_SET_POSITION, &Asked::mutable_playersetpos_rqst, x, directionX);
}

// Gives the newest action in the last notice the player received. If that holds none, an empty
// message comes back, so a comparison fails instead of reading past the list.
vmsg::CSPlayerOSDInfo lastNews(const Player& player) {
  const auto news = player.last(vmsg::CMD_SCENE_SYNC_NOTIFY).sceneosdrespond();
  const auto& actions = news.syncplayerosdinfo_push().playerosdinfos();
  return actions.empty() ? vmsg::CSPlayerOSDInfo() : *actions.rbegin();
}

class OthersTest : public TownTest {
protected:
  // The change to the role is handed over before the player enters the scene, so others see it
  // from the start. He ends up standing at x and facing left.
  Player& comes(const std::string& name, int x, const RoleChange& change = {}) {
    Player& player = otherPlayer(name, change);
    goTo(player, kHarbour);
    stand(player, x, -1);
    return player;
  }
  // Waits instead of looking once, because newcomers are shown one after another and not at the
  // moment they enter.
  bool appears(const Player& player) {
    return game.waitFor([&] { return city().getRole(player.uin); }, 3);
  }
};

// Ann is a bare connection to the server, while the own hero runs in the real game. The test first
// follows her figure in the game, then reads what the server tells her about the hero.
TEST_F(OthersTest, TwoPlayersSeeEachOtherEnterWalkStandAndLeave) {
  Player& ann = comes("Ann", 2300);
  enterGame();
  const uint32_t max = the<UserObj>().info.uin;
  EXPECT_EQ(lastNews(ann).playersetposinscene().uin(), max);
  ASSERT_TRUE(appears(ann));
  const CMainHero& figure = *city().getRole(ann.uin);
  EXPECT_EQ(figure.position(), (Point{2300, 150}));
  EXPECT_EQ(figure.facing(), -1);

  act(ann, vmsg::CMD_SCENE_MOVE, &Asked::mutable_playermove_rqst, 2300, 10000);
  game.run(1);
  EXPECT_GT(figure.position().x, 2500);
  // Her figure has already passed 2500, so it has to come back to 2400 and still end up facing the
  // way she reported.
  stand(ann, 2400, 10000);
  game.run(2);
  EXPECT_EQ(figure.position(), (Point{2400, 150}));
  EXPECT_EQ(figure.facing(), 1) << "he has run on, and back";
  EXPECT_FALSE(figure.IsWalking());

  // The second round shows that a run is announced again after a stop, even in the same direction.
  for (int run = 0; run < 2; ++run) {
    game.press("D");
    game.run(0.5);
    EXPECT_EQ(lastNews(ann).playermoveinscene().direct().xpos(), 10000) << run;
    game.release("D");
    game.run(0.5);
    EXPECT_NEAR(lastNews(ann).playersetposinscene().scenepoint().xpos(), hero().position().x, 1);
  }
  // Of a slanting run one key is let go first.
  game.press("A");
  game.press("W");
  game.run(0.3);
  // Between the two releases he runs straight up, with no sideways part. The final stop must still
  // carry the direction in which he looked before.
  for (const char* const key : {"A", "W"}) {
    game.release(key);
    game.run(0.3);
  }
  EXPECT_LT(lastNews(ann).playersetposinscene().direct().xpos(), 0) << "he looks to the left";

  SceneManager::sharedSceneManager().enterScene(EntryScene::kSceneID);
  waitForScene(EntryScene::kSceneID);
  settle();
  EXPECT_EQ(lastNews(ann).playerleavesceneuin(), max);
}

TEST_F(OthersTest, WhoeverIsOnHisWayIsSeenThereByNewcomersAndAsOne) {
  enterGame();
  Player& ann = comes("Ann", 1620);
  // Sent before her figure is shown, so it must appear once, at the newer place, and not start
  // from 1620.
  stand(ann, 2300, -1);
  ASSERT_TRUE(appears(ann));
  EXPECT_EQ(city().getRole(ann.uin)->position(), (Point{2300, 150}));
  EXPECT_EQ(city().getRole(ann.uin)->facing(), -1);

  Player& bob = comes("Bob", 1620);
  act(bob, vmsg::CMD_SCENE_MOVE, &Asked::mutable_playermove_rqst, 1620, 10000);
  game.run(1.5);
  ASSERT_TRUE(city().getRole(bob.uin));
  // Running at 330 a second for 1.5 seconds makes 495, so he should be near 2115. A figure that
  // started from 1620 only when it was shown would lag behind.
  EXPECT_NEAR(city().getRole(bob.uin)->position().x, 1620 + 1.5 * 330, 70) << "news come late";

  game.press("D");
  game.run(1);
  const Player& cid = comes("Cid", 2400);
  // Taken after Cid has entered: he must be told where the hero is by now, not where the run
  // began.
  const auto x = static_cast<int>(hero().position().x);
  game.run(0.4);
  EXPECT_GE(lastNews(cid).playermoveinscene().scenepoint().xpos(), x);

  game.release("D");
  // A is still held when S goes down. Once A is released he moves straight down, and Dot can learn
  // that he looks left only from the direction sent.
  for (const char* const key : {"A", "S"}) {
    game.press(key);
    game.run(0.2);
  }
  game.release("A");
  const Player& dot = comes("Dot", 2400);
  game.run(0.4);
  EXPECT_EQ(lastNews(dot).playermoveinscene().direct().xpos(), -1) << "he looks to the left";
}

TEST_F(OthersTest, ACrowdComesOneASecondWithoutThoseWhoHaveLeftAgain) {
  enterGame();
  Player& ann =
      comes("Ann", 1620, [](server::Role& role) { role.mutable_player()->set_showid(2); });
  Player& bob = comes("Bob", 1790, [](server::Role& role) { role.mutable_player()->set_viplv(3); });
  Player& cid = comes("Cid", 2400);
  // He leaves while he still waits for his turn, and must not be shown when it comes.
  cid.leave();
  ASSERT_TRUE(appears(ann));
  // Bob entered before Ann was seen but is not there yet, which shows that the two do not come
  // together.
  EXPECT_FALSE(city().getRole(bob.uin));
  ASSERT_TRUE(appears(bob));
  EXPECT_FALSE(appears(cid));
  game.savePicture("town_others.png");

  goTo(ann, kPeak);
  game.run(0.5);
  EXPECT_FALSE(city().getRole(ann.uin));
}

TEST_F(OthersTest, OfTwoOnOneSpotTheOwnHeroIsInFront) {
  enterGame();
  const Player& ann = comes("Ann", 2300);
  ASSERT_TRUE(appears(ann));
  // On exactly the same point the height on the screen cannot decide who is in front.
  hero().SetEnityPosition(city().getRole(ann.uin)->position());
  game.step(2);
  game.savePicture("town_one_spot.png");
  EXPECT_GT(hero().z(), city().getRole(ann.uin)->z());
}

TEST_F(OthersTest, AfterALostLinkTheCityIsAsItIsNow) {
  enterGame();
  Player& ann = comes("Ann", 2200);
  ASSERT_TRUE(appears(ann));
  cutLink();
  game.run(1);
  // Ann goes and Bob comes while the link is down, so the game hears of neither. After
  // reconnecting it must drop her figure and add his, and Bob must hear of the hero again.
  goTo(ann, kPeak);
  const Player& bob = comes("Bob", 2400);
  reconnect();
  EXPECT_TRUE(appears(bob));
  EXPECT_FALSE(city().getRole(ann.uin));
  EXPECT_EQ(lastNews(bob).playersetposinscene().uin(), the<UserObj>().info.uin);
}

TEST_F(OthersTest, WhatCannotBeShownCostsNoMoreThanItself) {
  enterGame();
  const Player& lost =
      comes("Ann", 2000, [](auto& role) { role.mutable_player()->set_showid(99); });
  const Player& far = comes("Bob", 100'000);
  // Bob entered after Ann, so once he is shown her turn is over, and her absence is not just a
  // matter of waiting.
  ASSERT_TRUE(appears(far));
  EXPECT_FALSE(city().getRole(lost.uin));
  // His x of 100000 is far outside the city, so the figure has to be brought back into view.
  EXPECT_TRUE(city().getViewBounds().contains(city().getRole(far.uin)->position()));
}

TEST_F(OthersTest, ANewWeaponIsSeenByAll) {
  enterGame();
  Player& ann = comes("Ann", 2200);
  ASSERT_TRUE(appears(ann));
  const auto takeOldRifle = [](server::Role& role) { role.mutable_player()->set_weaponcfgid(1); };
  ann.change(takeOldRifle);
  game.run(0.5);
  // The figure is looked up anew after the change, and the test does not rely on it being the same
  // one.
  ASSERT_TRUE(appears(ann));
  EXPECT_EQ(city().getRole(ann.uin)->getWeaponCfgID(), 1u);

  // The own hero takes the other way: the weapon is copied, changed and handed to updateWeapon,
  // and his figure must follow without news from the server.
  vmsg::CSWeapon rifle = the<UserObj>().info.weapon;
  rifle.set_cfgid(1);
  the<UserObj>().updateWeapon(rifle);
  EXPECT_EQ(hero().getWeaponCfgID(), 1u);
}

TEST_F(OthersTest, WhoseHeroEntersInAnotherGameReadsItAtTheTitle) {
  enterGame();
  // A second player enters with the hero's own uin, which sends this game back to the login scene
  // with a message.
  otherPlayer(the<UserObj>().info.uin);
  waitForScene(LoginScene::kSceneID);
  game.run(1);
  game.savePicture("hero_taken.png");
  EXPECT_EQ(game.textOf("CommonDialog/desc_txt"), "Another game has entered with this hero.");
}

using SharedFightTest = server::WorldTest;

TEST_F(SharedFightTest, TheCitysLateGoodbyeDoesNotEndItAndShotsArePassedOn) {
  Player& ann = join("Ann");
  Player& bob = join("Bob");
  for (Player* const player : {&ann, &bob}) {
    goTo(*player, rules::kDefenceScene);
    // The leave for the city arrives when they are already in the fight. Had it taken them out,
    // Bob would get none of the news below.
    player->ask(vmsg::CMD_SCENE_LEAVE);
  }
  act(ann, vmsg::CMD_SCENE_START_ATTACK, &Asked::mutable_playerstartatk_rqst, 400);
  // The request carried uin 7, so the server must have put in the sender's own.
  EXPECT_EQ(lastNews(bob).playerstartatk().uin(), ann.uin);
  act(ann, vmsg::CMD_SCENE_STOP_ATTACK, &Asked::mutable_playerstopatk_rqst, 400);
  EXPECT_EQ(lastNews(bob).type(), 6u);
  act(ann, vmsg::CMD_SCENE_USE_SKILL, &Asked::mutable_playerskill_rqst, 400);
  EXPECT_EQ(lastNews(bob).playerskill().skillid(), 1u);

  // Going to another scene does end it: Bob is told, and the new scene is kept in Ann's role.
  goTo(ann, kHarbour);
  EXPECT_EQ(lastNews(bob).playerleavesceneuin(), ann.uin);
  EXPECT_EQ(ann.role().player().sceneid(), kHarbour);
}

}  // namespace
