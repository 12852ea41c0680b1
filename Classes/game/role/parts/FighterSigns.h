#pragma once
// The numbers and words that spring up above a fighter's head. They are moved by update() and not
// by actions, which in a crowded fight would cost more than all its rules.

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/nodes/Node.h"

class FighterFigure;

class FighterSigns {
public:
  FighterSigns(eng::Node& fighter, const FighterFigure& figure)
      : m_fighter(fighter), m_figure(figure) {}

  // So that the first hit of a fight reads no file.
  static void preload();

  // A number that comes soon after another one waits a little, so that both can be read.
  void ShowBloodNum(uint64_t amount, bool isHeal, double now);
  void showMiss();
  void update(float seconds);

  // The number that is shown for an amount: a little off, so that equal hits look alive.
  static uint64_t randDamage(uint64_t amount);

private:
  struct Waiting {
    uint64_t amount;
    bool isHeal;
    float secondsLeft;
  };
  struct Rising {
    eng::Ref<eng::Node> sign;
    float startY;
    float age = 0;
  };

  void showNumber(const Waiting& number);
  void letRise(eng::Node& sign);
  void pose(const Rising& rising) const;

  eng::Node& m_fighter;
  const FighterFigure& m_figure;
  std::optional<double> m_lastNumberTime;
  std::vector<Waiting> m_waiting;
  std::vector<Rising> m_rising;
};
