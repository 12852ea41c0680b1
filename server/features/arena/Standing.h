#pragma once
// Where a role stands in the arena, and how a fight changes that for both sides.

#include "server/Feature.h"
#include "server/roles/Things.h"

namespace server::arena {

// Only those who have are ranked, found and attacked. Rivals have.
inline bool hasFought(const Role& role) { return role.has_arena_score(); }
// A row of ArenaLvCfg.
uint32_t levelOf(const Role& role);
uint32_t coolDownOf(const Role& role);  // in seconds

void showState(const Role& role, Message& message);
void showRecords(const Role& role, Message& message);
// To the newest, as many as are shown. Only for who asks for the list: a client that is sent a
// longer one than it has marks that as news.
void shortenRecords(Role& role);

// Of a list in the arena's tables.
template <class Elements>
Things prizeOf(const Elements& elements) {
  Things things;
  for (const auto& element : elements)
    things.push_back({element.type(), element.cfgid(), element.cnt()});
  return things;
}

struct Outcome {
  bool hasAttackerWon;
  bool isFightBack = false;
};

// Scores, prize and records. The defender hears of it; the answer is what the attacker has gained.
// Whom the client has made up is no defender, and no record tells of him.
vmsg::CSArenaEndFightRsp bookFight(Turn& turn, Role& attacker, Role* defender, Outcome outcome);

}  // namespace server::arena
