/*
 * Builds the arena's requests and plays whole fights with them through a Player, where the caller
 * simply states who won. A fight needs an opponent whom the player may attack, from a search or a
 * record, before its start and end are sent.
 */
#pragma once
// Arena fights of a player without a game.

#include <stdexcept>

#include "tests/player/Player.h"

namespace server {

inline Request startAgainst(uint64_t opponent) {
  Request request;
  request.mutable_arenarequest()->set_startfightuinrqst(opponent);
  return request;
}

// A record time of 0 means an ordinary fight; any other makes it a revenge for that record.
inline Request endAgainst(uint64_t opponent, bool isWon, uint32_t recordTime = 0) {
  Request request;
  vmsg::CSArenaEndFightRqst& end = *request.mutable_arenarequest()->mutable_endfightuinrqst();
  end.set_opponentuin(opponent);
  end.set_ismywin(isWon);
  end.set_isfightback(recordTime > 0);
  end.set_recordtime(recordTime);
  return request;
}

inline uint64_t findOpponent(Player& player) {
  return player.ask(vmsg::CMD_ARENA_FIND_OPPONENT).arenarespond().findopponentrsp().uin();
}

// Returns at the very search that finds him, since another would replace him. Forty failures end
// the test with an exception.
inline void searchFor(Player& player, uint64_t opponent) {
  for (int search = 0; search < 40; ++search) {
    if (findOpponent(player) == opponent) return;
  }
  throw std::runtime_error("the opponent is never found");
}

inline void fight(Player& player, uint64_t opponent, bool isWon, uint32_t recordTime = 0) {
  player.ask(vmsg::CMD_ARENA_START_FIGHT, startAgainst(opponent));
  player.ask(vmsg::CMD_ARENA_END_FIGHT, endAgainst(opponent, isWon, recordTime));
}

}  // namespace server
