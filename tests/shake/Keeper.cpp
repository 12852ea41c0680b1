/*
 * Lets a monkey play the game while the server slows down, the link breaks, midnight comes near or
 * the account changes, and checks every few moves that the game still answers and its fights go
 * on. takeHome() then leads the player back to the city step by step and compares what the game
 * shows with what the server has stored. The server is stepped along with the game, except while
 * m_serverRestsUntil lies ahead. A standstill throws from fail(), which ends the test and leaves a
 * picture.
 */
#include "tests/shake/Keeper.h"

#include <numeric>

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/game/city/CityScene.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/fight/scene/HeroWeapons.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/login/LoginScene.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/tutorial/Lesson.h"
#include "Classes/platform/ChannelInf.h"
#include "Classes/platform/local/LocalChannel.h"
#include "engine/app/Clock.h"
#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/input/TextInput.h"
#include "engine/ui/Pointer.h"
#include "server/Clock.h"
#include "server/roles/NewRole.h"

namespace {

// In seconds of the game. The server answers at once, and a wait gives up by itself after ten.
constexpr double kLongestWait = 7;
constexpr double kLongestStandstill = 30;
constexpr unsigned kMovesBetweenLooks = 8;
// The step with this number is no longer taken, so there are at most 149, each followed by half a
// second: about 75 seconds besides the waiting.
constexpr int kMostStepsHome = 150;

// Serves as the seed of the dice and as the name of the picture. Tests with parameters have
// slashes in their names, which would be read as directories. It needs a running test, which a
// fixture's constructor already has.
std::string testName() {
  const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
  std::string name = std::string(test.test_suite_name()) + "_" + test.name();
  std::ranges::replace(name, '/', '_');
  return name;
}

// The same name gives the same number on every platform, which std::hash does not promise. "ab"
// gives 97 * 31 + 98 = 3105; long names simply wrap around.
unsigned saltOf(const std::string& name) {
  return std::accumulate(name.begin(), name.end(), 0u,
                         [](unsigned sum, unsigned char letter) { return sum * 31 + letter; });
}

bool isIn(unsigned sceneID) { return BaseScene::running()->getSceneID() == sceneID; }
bool isWaiting() {
  return BasePanel::getIsInLoading() || SceneManager::sharedSceneManager().isLoading();
}
// Whatever node is found in the middle of the view counts as a question too, even if it is no open
// panel.
bool isPlayerAsked() {
  return UIBoxLayer::isAnyPanelOpen() || eng::ui::nodeAt(eng::view().visibleMiddle());
}

// The running fight, unless something lies over it or it follows a script.
CBaseFightScene* openFight() {
  return isWaiting() || isPlayerAsked() || isIn(lesson::kFirstScene) ? nullptr
                                                                     : CBaseFightScene::running();
}

// Null while he is not the player's to steer.
const CMainHero* steeredHero() {
  if (const CBaseFightScene* const fight = openFight()) {
    const bool isFree = fight->fightTime() > 0 && !fight->isFightOver() &&
                        !fight->control().isTakenOver() && !fight->control().isAutoFighting() &&
                        !fight->getMainHero().checkIsDied();
    return isFree ? &fight->getMainHero() : nullptr;
  }
  // A fight with something lying over it gets here as well, and ends as null because it is no
  // city.
  auto* const city = dynamic_cast<CityScene*>(BaseScene::running());
  return city && !isWaiting() && !isPlayerAsked() ? city->getOwnRole() : nullptr;
}

}  // namespace

KeeperTest::KeeperTest() : m_dice(saltOf(testName())) {
  game.keepInStep([this] {
    // Leaving out its steps is how the server rests. Zero lets it run again at once.
    if (eng::clock().milliseconds() >= m_serverRestsUntil) stepServer();
  });
}

void KeeperTest::letMonkeyPlay(unsigned moves) {
  for (unsigned move = 1; move <= moves; ++move) {
    m_monkey.move();
    letWorldTurn();
    if (move % kMovesBetweenLooks != 0) continue;
    // A rest can last nearly 15 seconds but expectAnswer() waits only 7, so without this a slow
    // server would pass for a hanging game.
    m_serverRestsUntil = 0;
    expectAnswer();
    // Must follow expectAnswer(): while something loads there is no open fight, and the check
    // would pass without looking.
    expectFightToGoOn();
    meddleInFight();
  }
  // With 20 moves the last look comes after the 16th, so a rest drawn later would reach into
  // whatever the test does next.
  m_serverRestsUntil = 0;
}

// --- What happens meanwhile

void KeeperTest::letWorldTurn() {
  // One draw decides everything: 0 to 19, one move in ten, slows the server; 20, 21 and 22 bring
  // one event each; the rest bring nothing.
  const size_t luck = m_dice.below(200);
  if (luck < 20) slowServerDown();
  if (luck == 20 && !isWaiting()) cutLink();  // a way back that fails gives up in its own time
  if (luck == 21) comeNearMidnight();
  if (luck == 22) changeAccount();
}

void KeeperTest::slowServerDown() {
  constexpr size_t kLongestSilence = 15'000;
  const auto silence = static_cast<int64_t>(m_dice.below(kLongestSilence));
  eng::log("[keeper]the server rests");
  // A new rest replaces the old one, so rests do not add up.
  m_serverRestsUntil = eng::clock().milliseconds() + silence;
}

// As if the machine had slept until then.
void KeeperTest::comeNearMidnight() {
  constexpr size_t kMostSecondsLeft = 20;
  eng::log("[keeper]the day is nearly over");
  // With an hour left and 12 drawn, the clock jumps 3588 seconds ahead, and the day changes while
  // the monkey plays on.
  eng::clock().advance(server::secondsUntil(server::midnightOf(server::today() + 1)) -
                       static_cast<double>(m_dice.below(kMostSecondsLeft)));
}

void KeeperTest::changeAccount() {
  // Ida is added once, before her first login, so that she arrives as a veteran and not as a
  // newcomer.
  if (world().store().rolesOf("Ida").empty()) addVeteran("Ida", makeVeteran);
  constexpr const char* kAccounts[] = {"Ida", "Max"};
  logOutFor(m_dice.oneOf(kAccounts));
}

uint32_t KeeperTest::addVeteran(const std::string& name, const RoleChange& change) {
  server::Role role = server::newRole(1, name);
  role.mutable_player()->set_level(20);
  // The change may override the level but not the task, which is set afterwards to one past the
  // last so that no guide gets in the way. An empty change is allowed.
  if (change) change(role);
  role.mutable_task()->set_taskid(the<TaskControl>().getMaxTaskID() + 1);
  return world().store().add(name, name, role).value();
}

void KeeperTest::logOutFor(const std::string& account) {
  eng::log("[keeper]%s plays next", account.c_str());
  // Has to be set before the logout, as the next login goes by it. The account is put into the
  // JSON as it stands, so it must be a plain name without quotes.
  localChannel().loginInfo = R"({"channel":"local","uid":")" + account + R"("})";
  ChannelInf::Logout();
}

// --- In a fight

// By himself he would never see the end of one.
void KeeperTest::meddleInFight() {
  // openFight() is null in the first lesson, so the lesson has to be handled before the next line
  // returns.
  if (isIn(lesson::kFirstScene)) return tryFirstLesson();
  if (!openFight() || !steeredHero()) return;
  // Of twelve draws, 0 and 1 kill the hero, 2 empties the magazines, 3 and 4 leave the fight
  // alone, and 5 to 11 fight for 2.5 to 5.5 seconds.
  const size_t luck = m_dice.below(12);
  if (luck < 2) return kill(hero());
  if (luck == 2) return emptyMagazines();
  if (luck < 5) return;

  m_monkey.letGo();
  const auto winsAtOnce = [] {
    // Asked anew each time, because the fight can end or be covered between two calls, and the
    // lines below need it.
    if (!openFight() || scene().isFightOver()) return true;
    for (CEnemy* const monster : monsters()) {
      if (monster->position().distance(hero().position()) < 600) kill(*monster);
    }
    return false;
  };
  fightFor(winsAtOnce, static_cast<double>(luck) / 2);
}

void KeeperTest::emptyMagazines() {
  constexpr float kAges = 1000;  // seconds
  const auto isDry = [] {
    if (!openFight() || scene().isFightOver()) return true;
    // Every check ages the weapons by another 1000 seconds while Space is held. The condition
    // holds only if the fight ends, so normally the full three seconds pass.
    scene().weapons().updateMainHeroBulletTime(kAges);
    return false;
  };
  game.press("Space");
  game.waitFor(isDry, 3);
  game.release("Space");
}

void KeeperTest::fightFor(const std::function<bool()>& isEnough, double seconds) {
  const int64_t end = eng::clock().milliseconds() + static_cast<int64_t>(seconds * 1000);
  fightUntil([&] { return isEnough() || eng::clock().milliseconds() >= end; });
}

// --- Signs of life

void KeeperTest::expectAnswer() {
  if (!game.waitFor([] { return !BasePanel::getIsInLoading(); }, kLongestWait))
    fail("the player waits for nothing");
}

void KeeperTest::expectFightToGoOn() {
  const CBaseFightScene* const fight = openFight();
  if (!fight) return;
  const float time = fight->fightTime();
  // The pointers are compared first, so that the time is never read from a fight that has gone. A
  // panel or a new scene counts as going on.
  const auto goesOn = [&] { return openFight() != fight || fight->fightTime() != time; };
  if (!game.waitFor(goesOn, kLongestStandstill)) fail("the fight stands still");
}

void KeeperTest::expectHeroToObey() {
  const CMainHero* const hero = steeredHero();
  if (!hero) return;
  const eng::Point place = hero->position();
  const auto hasMoved = [&] { return steeredHero() != hero || hero->position() != place; };
  // One way may be blocked, so all four are tried, and two of them again. The first key that moves
  // him is enough, and it is released before the return.
  for (const char* const key : {"A", "D", "W", "S", "A", "D"}) {
    game.press(key);
    const bool obeys = game.waitFor(hasMoved, 2);
    game.release(key);
    if (obeys) return;
  }
  fail("the hero does not walk");
}

void KeeperTest::fail(const std::string& what) {
  // An exception ends the test from any depth, where a failed EXPECT would let it run on in a game
  // that hangs.
  throw std::runtime_error(what + ": " + game.savePicture(testName() + ".png").string());
}

// --- The way home

bool KeeperTest::isAtHome() {
  return BaseScene::running()->isCity() && !isWaiting() && !isPlayerAsked() &&
         !the<GuideControl>().isGuideDuring();
}

void KeeperTest::takeHome() {
  // Keys that the monkey still holds would steer the hero during the checks.
  m_monkey.letGo();
  expectHeroToObey();
  for (int steps = 1; !isAtHome(); ++steps) {
    if (steps == kMostStepsHome) fail("there is no way back");
    stepHomewards();
    game.run(0.5);
    expectAnswer();
    expectFightToGoOn();
  }
  expectHeroToObey();
  // Fights and tests may change the speed, and it must not stay changed in the city.
  if (eng::director().timeScale() != 1) fail("the city's time is not its own");

  // The game's own figures are compared with the stored ones only after everything under way has
  // arrived.
  settle();
  const server::Role role = storedRole();
  EXPECT_EQ(the<UserObj>().info.coin, role.player().coin());
  EXPECT_EQ(the<UserObj>().info.gold, role.gold().gold());
  EXPECT_EQ(the<UserObj>().info.level, role.player().level());
}

void KeeperTest::stepHomewards() {
  if (eng::TextReceiver* const field = eng::textInput().receiver()) eng::textInput().close(*field);
  if (SceneManager::sharedSceneManager().isLoading()) return;
  if (tapAny({"dialog_layout", "bg_mask"})) return;
  // The tap counts from the visible corner: a hole at 500 in a view that begins at 100 is tapped
  // at 400.
  if (const auto hole = guideHole()) return game.tap(hole->middle() - eng::view().visibleOrigin());

  if (isIn(LoginScene::kSceneID)) {
    // Does not end the step, unlike the other taps: the buttons of the next line are tried in any
    // case.
    tapAny({"dice_btn"});
    if (tapAny({"yes_btn", "ok_btn", "enter_btn", "create_btn", "login_btn"})) return;
  } else if (isIn(lesson::kFirstScene) || isIn(lesson::kMapScene)) {
    if (tapAny({"resume_btn", "yes_btn"})) return;
    if (isIn(lesson::kFirstScene)) return tryFirstLesson();
    // In the lesson's second scene he fights up to five seconds at a time, and stops early when
    // the fight is over or covered.
    return fightFor([] { return !openFight(); }, 5);
  } else if (CBaseFightScene::running()) {
    // A fight asks whether he really wants to go.
    if (tapAny(
            {"giveup_btn", "sure_btn", "exit_btn", "quit_btn", "cancel_btn", "no_btn", "yes_btn"}))
      return;
  }
  // Reached from the city, and from the login or a fight when none of their own buttons was there.
  // Escape is the last resort.
  if (!tapAny({"no_btn", "cancel_btn", "close_btn", "back_btn", "return_btn", "ok_btn", "yes_btn",
               "sure_btn", "save_btn"}))
    game.hit("Escape");
}

// One of these is what it wants.
void KeeperTest::tryFirstLesson() {
  // A wrong guess costs only these two seconds, since the next step home draws again.
  const std::string way = m_dice.below(2) == 0 ? "W" : "S";
  game.hit("Return");
  game.hit("K");
  game.press("Space");
  game.press(way);
  game.run(2);
  game.release(way);
  game.release("Space");
}
