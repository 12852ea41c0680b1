#pragma once
// Another game in a process of its own, which plays against the test's server. It is this program
// once more, and takes one order at a time; since it moves only then, the two games and the server
// stay in step however busy the machine is.
//
//   SecondGame ann;
//   ann.order("tap btn_17");
//   game.waitFor([&] { return ann.order("step").scene == rules::kDefenceScene; });

#include <sys/types.h>

#include <cstdint>
#include <cstdio>
#include <map>
#include <string>

#include "tests/kit/Game.h"

// Where a hero is shown, and to which side he looks.
struct Stand {
  int x = 0;
  int y = 0;
  int side = 0;
};

// What a game shows.
struct Sight {
  unsigned scene = 0;
  Stand own, other;                        // the own hero, and one other player's
  std::map<uint32_t, uint64_t> hitPoints;  // of the living monsters; the boss is 0
  std::map<uint32_t, int> places;          // their x
  int otherHeroes = 0;
  bool isOtherShooting = false;
  bool isOver = false;
  std::string words;  // of the boss's log, or of the end

  static Sight of(const kit::Game& game);
};

class SecondGame {
public:
  // Connected, and not logged in yet.
  SecondGame();
  ~SecondGame() { quit(); }

  // "step" and "fight" are one frame; also "account NAME", "role UIN", "open ENTRY", "tap WIDGET"
  // and "picture FILE".
  const Sight& order(const std::string& line);
  const Sight& sight() const { return m_sight; }
  // Its link is lost with it. The test fails if that game has complained of anything.
  void quit();

private:
  pid_t m_process = 0;
  std::FILE* m_orders = nullptr;
  std::FILE* m_answers = nullptr;
  Sight m_sight;
};
