#pragma once
// What the tests of this folder share. They are short in a usual run; for a long one:
//
//   VONDU_SEED=7 VONDU_ROUNDS=50 ./check shake
//
// The same seed repeats a run; docs/features.md tells more.

#include <random>

#include "server/Role.pb.h"
#include "tests/kit/Game.h"

class Dice {
public:
  explicit Dice(unsigned salt) : m_numbers(kit::seed() * 1000003 + salt) {}

  // How many times as long as usual the run is.
  static unsigned rounds() { return kit::setting("VONDU_ROUNDS"); }

  size_t below(size_t bound) { return m_numbers() % bound; }
  template <class List>
  const auto& oneOf(const List& list) {
    return list[below(std::size(list))];
  }

private:
  std::mt19937 m_numbers;
};

// Has come far, and can afford everything.
void giveEverything(server::Role& role);
// Rich, and much waits to be claimed, mounted or advanced.
void makeVeteran(server::Role& role);
// The random gen is bought, and has turned out to be this weapon.
void buyGenWeapon(server::Role& role, uint32_t weaponCfgID);
