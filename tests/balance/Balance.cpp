/*
 * Plays real fight scenes in a loop of its own and boils each one down to an Outcome. A role is
 * made first: roadHero() and heroOfDay() let a FreePlayer live on the fixture's own store and
 * world, firstGearHero() only sets a level. fight() then enters the stage with that role, gives
 * input and runs one frame at a time until isDecided(), and measures health after each. The role
 * itself is not changed by the fight, so one role can fight many times.
 */
#include "tests/balance/Balance.h"

#include <cstdio>

#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/GameApplication.h"
#include "Classes/game/fight/StageRules.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/login/UserObj.h"
#include "engine/app/Clock.h"
#include "engine/app/Director.h"
#include "server/roles/NewRole.h"
#include "server/roles/Profile.h"

namespace {

constexpr float kFrame = float{GameApplication::kFrameInterval};
constexpr double kSecondsUnheard = 10;
constexpr int kFramesOfAnAnswer = 3;

// It pauses when it wants to sell something.
bool isDecided(const CBaseFightScene& scene) {
  // A pause has to count as an end, because nothing in the loop of fight() would resume the scene.
  return scene.isFightOver() || scene.isFightPaused() || scene.getMainHero().checkIsDied();
}

}  // namespace

// --- Heroes

FreePlayer BalanceTest::freePlayer(const std::string& name) {
  // A FreePlayer keeps a reference to its Player. The list leaves earlier players where they are
  // when another is added; a vector could move them.
  server::Player& player = m_players.emplace_back(m_world);
  player.logIn(server::addRole(m_store, name));
  return FreePlayer(player);
}

// The road is walked once per test, at the first call, and a copy of the role is kept before each
// stage: roadHero(1) is the first copy, taken before stage 1 is won. A stage beyond the road makes
// at() throw.
server::Role BalanceTest::roadHero(uint32_t stage) {
  if (m_road.empty()) {
    FreePlayer hero = freePlayer("Road");
    do {
      hero.grow();
      m_road.push_back(hero.role());
      hero.sleep();  // he is never tired
    } while (hero.winNextStage());
    hero.grow();
    m_road.push_back(hero.role());
  }
  return m_road.at(stage - 1);
}

server::Role BalanceTest::firstGearHero(uint32_t level) {
  server::Role role = server::newRole(1, "Max");
  role.mutable_player()->set_level(level);
  return role;
}

// There is no sleep after the last day, so day 14 means 14 days played and 13 nights, with that
// day's stamina already spent.
server::Role BalanceTest::heroOfDay(int day) {
  FreePlayer hero = freePlayer("Day" + std::to_string(day));
  for (int i = 1; i <= day; ++i) {
    hero.playDay();
    if (i < day) hero.sleep();
  }
  return hero.role();
}

// --- Fights

void BalanceTest::enterWith(const server::Role& role, FightType type, uint32_t stage) {
  the<UserObj>().info.level = static_cast<int>(role.player().level());
  the<UserObj>().updateUserDetailInfo(server::detailInfo(role));
  // Dungeon levels are looked up in the same table as ordinary stages; only elite stages have
  // their own. The id must have a row, as the result is used unchecked.
  const uint32_t map = type == FightType::ELITE_STAGE
                           ? the<EliteWarMapCfgMaster>().getEliteWarMapCfg(stage)->mapid()
                           : the<CWarMapCfgMaster>().GetWarMapCfgByID(stage)->mapid();
  jumpIntoStage(type, stage, map);
}

void BalanceTest::walkAndFire() {
  HeroControl& control = scene().control();
  if (control.isTakenOver()) return;
  control.fireBtnEvent(true);
  control.isHoldingDirection(scene().hud().pad(), {1, 0});
}

Outcome BalanceTest::fight(const server::Role& role, FightType type, uint32_t stage, Play play) {
  enterWith(role, type, stage);
  if (play == Play::IDLE) hero().WalkTo(scene().getStageRect().middle());
  Ace ace;
  Outcome outcome;
  double left = 100, secondsAlone = 0, heard = 0;
  while (!isDecided(scene())) {
    if (play == Play::HOLDS_FIRE) walkAndFire();
    if (play == Play::SKILLED) ace.play();
    // Neither drawn nor heard by the server, which makes it cheap. But whom it never hears has no
    // link.
    if (scene().fightTime() > heard + kSecondsUnheard) {
      // Blows that fall during these frames still count, since the next comparison is with the
      // health from before them.
      game.step(kFramesOfAnAnswer);
      heard = scene().fightTime();
    }
    eng::clock().advance(kFrame);
    eng::director().frame(kFrame);
    eng::emptyReleasePool();
    const bool isPastMiddle = hero().position().x > scene().getStageRect().middle().x;
    if (isPastMiddle && monsters().empty() && !scene().control().isTakenOver())
      secondsAlone += kFrame;
    const double hp = 100.0 * hero().getHP() / hero().getMaxHP();
    // Only falls are added, and healing counts as zero. Health that goes 100, 80, 90, 60 gives 20
    // + 0 + 30 = 50 lost and 60 at worst, so the loss can exceed 100.
    outcome.hpLost += std::max(std::exchange(left, hp) - hp, 0.0);
    outcome.hpAtWorst = std::min(outcome.hpAtWorst, hp);
  }
  ace.letGo();
  // The loop also ends on death or a pause, so the hero's state decides whether it was a win.
  outcome.isWon = hero().getMyState() == ActionState::WINNING;
  outcome.seconds = scene().fightTime();
  outcome.leftAlone = 100 * secondsAlone / outcome.seconds;
  if (outcome.isWon) outcome.stars = StageRules::of(type, stage)->starsFor(outcome.seconds);
  std::printf(
      "%s %5u, level %2u, power %5u: %s in %3.0f s, %u stars; health %3.0f%% at worst, "
      "%3.0f%% lost; alone %2.0f%%\n",
      type == FightType::ELITE_STAGE ? "elite" : "stage", stage, role.player().level(),
      static_cast<unsigned>(server::detailInfo(role).fightpower()), outcome.isWon ? "won " : "LOST",
      outcome.seconds, outcome.stars, outcome.hpAtWorst, outcome.hpLost, outcome.leftAlone);
  return outcome;
}
