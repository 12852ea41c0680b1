#pragma once
// Lets the Monkey play, checks that the game never stands still meanwhile, and brings the player
// back to the city afterwards. Now and then the server is slow, the link breaks, midnight comes or
// the platform changes the account. A fault ends the test, and leaves a picture.

#include "tests/shake/Monkey.h"
#include "tests/shake/Places.h"

class KeeperTest : public PlacesTest {
protected:
  KeeperTest();

  void letMonkeyPlay(unsigned moves);
  // By the ways that a player would try. In the city the hero must obey, and the player's money
  // must be what the server has stored.
  void takeHome();
  static bool isAtHome();

  // One who has done all tasks.
  uint32_t addVeteran(const std::string& name, const RoleChange& change = {});
  // By the platform, which names that account from now on.
  static void logOutFor(const std::string& account);

  Dice m_dice;

private:
  void letWorldTurn();
  void slowServerDown();
  void comeNearMidnight();
  void changeAccount();

  void meddleInFight();
  void emptyMagazines();
  void fightFor(const std::function<bool()>& isEnough, double seconds);

  void expectAnswer();
  void expectFightToGoOn();
  void expectHeroToObey();
  [[noreturn]] void fail(const std::string& what);

  void stepHomewards();
  void tryFirstLesson();

  Monkey m_monkey{game, m_dice};
  int64_t m_serverRestsUntil = 0;  // in milliseconds of the engine's clock
};
