#pragma once
// The arena's sentences in TextCfg, and the lines that several of its panels show.

#include <cstdint>
#include <string>

#include "Classes/basic/table/Text.h"

class CArenaObj;

enum ArenaText {
  TEXT_ARENA_SEARCH_PRICE = 703,
  TEXT_ARENA_SEARCH_FREE = 704,
  TEXT_ARENA_NOBODY_FOUND = 708,
  TEXT_ARENA_MEDALS_SHORT = 709,
  TEXT_ARENA_NO_FIGHTS = 710,
  TEXT_ARENA_OWNED = 711,
  TEXT_ARENA_WON = 712,
  TEXT_ARENA_LOST = 713,
  TEXT_ARENA_BEATEN = 714,
  TEXT_ARENA_AVENGED = 715,
  TEXT_ARENA_REVENGE_FAILED = 716,
  TEXT_ARENA_ALL_BOUGHT = 717,
  TEXT_ARENA_COOLS_DOWN = 719,
  TEXT_ARENA_ASK_REFRESH = 2003,
  TEXT_ARENA_ASK_BUY_FIGHT = 2004,
  TEXT_ARENA_ASK_SKIP_WAIT = 2011,
};

// What the next search costs.
std::string matchCostText(const CArenaObj& arena);
// "Bronze  3"
std::string myRankText(const CArenaObj& arena);
// "x1000": how much of that vmsg::THING_TYPE a level gets every day.
std::string dailyAwardText(uint32_t level, uint32_t thingType);
