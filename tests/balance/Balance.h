#pragma once
// Fights out the stages at the game's own pace, for heroes with different gear and different skill.
// Each fight prints a line of how it went: ./check balance NAME --verbose shows those of one row.

#include <list>

#include "engine/base/Log.h"
#include "tests/balance/FreePlayer.h"
#include "tests/player/FightTest.h"

// How he fights: HOLDS_FIRE walks to the right with the fire button down, and nothing else. IDLE
// only walks in: where he arrives nobody comes. SKILLED is an Ace.
enum class Play { IDLE, HOLDS_FIRE, SKILLED };

struct Outcome {
  bool isWon = false;
  float seconds = 0;
  uint32_t stars = 0;
  // In percent of the hero's hit points.
  double hpAtWorst = 100;
  double hpLost = 0;  // all blows together; he heals in between
  // In percent of the fight: nobody was there to fight, and he walked on towards the section's end.
  double leftAlone = 0;
};

class BalanceTest : public FightTest {
protected:
  void SetUp() override {
    eng::setLogToConsole(false);          // leaves the fights' own lines
    expectComplaint("[server] command");  // the free player also tries what is not open yet
    enterField();
  }

  // New, on a server of his own that keeps nothing on disk: there a month takes seconds.
  FreePlayer freePlayer(const std::string& name);

  // As he stands before that stage, with all that the road to it has brought, spent as the game
  // advises: no refill, no medicine, no purchase.
  server::Role roadHero(uint32_t stage);
  // Of that level, and with nothing but the gear that a new role has.
  static server::Role firstGearHero(uint32_t level);
  // On the evening of that day.
  server::Role heroOfDay(int day);

  Outcome fight(const server::Role& role, FightType type, uint32_t stage, Play play);

private:
  void enterWith(const server::Role& role, FightType type, uint32_t stage);
  void walkAndFire();

  server::Store m_store{{}};
  server::World m_world{m_store};
  std::list<server::Player> m_players;
  std::vector<server::Role> m_road;  // by the stage that comes next, from 1
};
