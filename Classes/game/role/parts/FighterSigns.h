#pragma once
// The numbers and words that spring up above a fighter's head.

#include <cstdint>
#include <optional>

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

  // The number that is shown for an amount: a little off, so that equal hits look alive.
  static uint64_t randDamage(uint64_t amount);

private:
  void letRise(eng::Node& sign, float delay);

  eng::Node& m_fighter;
  const FighterFigure& m_figure;
  std::optional<double> m_lastNumberTime;
};
