#pragma once
// Plays at random, to find faults that nobody thinks of. He prefers what he has tapped least, and
// seldom leaves a screen. Now and then he drags, types, turns the wheel, holds keys, uses more
// fingers, puts the phone away or waits. Each tap leaves a line "[monkey]Panel/widget" in the log.

#include <map>

#include "tests/kit/Game.h"
#include "tests/shake/Shaking.h"

class Monkey {
public:
  Monkey(kit::Game& game, Dice& dice) : m_game(game), m_dice(dice) {}

  void move();
  // Of all keys and all that his fingers hold.
  void letGo();

private:
  void tapWidget();
  void tapTwice();
  void tapWithTwoFingers();
  void tapAnywhere();
  void moveFinger();
  void drag();
  void turnWheel();
  void type();
  void moveKey();
  void hitKey();
  void lookAway();
  void wait();

  eng::Point anywhere();
  // Anywhere when no widget is in reach.
  eng::Point onAnyWidget();
  size_t appetiteFor(const eng::Node& target) const;

  kit::Game& m_game;
  Dice& m_dice;
  std::map<std::string, size_t> m_taps;  // by kind of widget
};
