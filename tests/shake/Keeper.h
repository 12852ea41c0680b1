#pragma once
// The monkey's keeper: lets him play, sees that the game never stands still meanwhile, and takes
// him home to the city afterwards. What he finds ends the test, and leaves a picture.

#include "tests/shake/Monkey.h"
#include "tests/shake/Places.h"

class KeeperTest : public PlacesTest {
protected:
  KeeperTest();

  void letMonkeyPlay(unsigned moves);
  // By the ways that a player would try. There the hero must obey, and the purse be the server's.
  void takeHome();
  static bool isAtHome();

  Dice m_dice;

private:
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
};
