// What the members of the common defence report. None of it is answered, and none refused: the
// room (events/DefenceRoom.h) tells everybody what follows from it.
#include "server/Feature.h"
#include "server/Pace.h"
#include "server/features/events/DefenceRoom.h"

namespace server {
namespace {

// Null for who is in none, or reports too fast.
DefenceRoom* listeningRoom(Call& call) {
  return admitNews<ScenePace>(call) ? roomOf(call) : nullptr;
}

// The damage is kept in the role, so that not even a restart takes his coins.
void hitMonsters(Call& call) {
  DefenceRoom* const room = listeningRoom(call);
  if (!room) return;
  Role& role = call.role();
  const auto& hits = call.request.cvzrequest().hitmonsterrqst();
  if (const uint64_t damage = room->hitMonsters(call, call.session.uin, hits))
    role.set_defence_damage(role.defence_damage() + damage);
}

void hitSelf(Call& call) {
  if (const DefenceRoom* const room = listeningRoom(call))
    room->relayHitPoints(call, call.session.uin, call.request.cvzrequest().hitedrqst().hp());
}

void reachBase(Call& call) {
  const auto lane = static_cast<uint32_t>(call.request.cvzrequest().destroybaserqst());
  if (DefenceRoom* const room = listeningRoom(call)) room->reachBase(call, call.session.uin, lane);
}

void submitMonsters(Call& call) {
  if (DefenceRoom* const room = listeningRoom(call))
    room->relayMonsters(call, call.session.uin, call.request.cvzrequest().submitmonsterrqst());
}

constexpr Command kCommands[] = {
    {vmsg::CMD_DEFENCE_HIT_MONSTER, hitMonsters},
    {vmsg::CMD_DEFENCE_HIT_SELF, hitSelf},
    {vmsg::CMD_DEFENCE_DESTROY_BASE, reachBase},
    {vmsg::CMD_DEFENCE_SUBMIT_MONSTERS, submitMonsters},
};

}  // namespace

Feature defenceFeature() { return {.commands = kCommands, .tick = tickDefence}; }

}  // namespace server
