#pragma once
// Plays without any sense: taps what can be tapped, and now and then drags, types, turns the wheel,
// holds keys or waits.

#include "tests/kit/Game.h"
#include "tests/shake/Shaking.h"

class Monkey {
public:
  Monkey(kit::Game& game, unsigned salt) : m_game(game), m_dice(salt) {}

  void play(unsigned moves);

private:
  void tapWidget();
  void tapTwice();
  void tapAnywhere();
  void drag();
  void turnWheel();
  void type();
  void moveKey();
  void wait();

  eng::Point anywhere();
  std::optional<eng::Point> anyWidget();

  kit::Game& m_game;
  Dice m_dice;
};
