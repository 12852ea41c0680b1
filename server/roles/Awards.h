#pragma once
// Gives a role things and takes them. Its client hears of it by the turn's pushes.
//   take(call.role(), gold(20));
//   give(call.role(), {coins(500), item(301, 2)});
// A count of 0 is nothing to do; an id that its table lacks is FAILED.

#include "server/Role.pb.h"
#include "server/roles/Things.h"

namespace server {

// Refuses with BAG_FULL or ARMOURY_FULL when there is no room.
void give(Role& role, const Thing& thing);
void give(Role& role, const Things& things);

// Gives what is in a gift package, a row of PackageCfg, and returns it.
Things givePackage(Role& role, uint32_t package);

// For what the role is owed, such as a fight's prize: what finds no room comes by mail. Whether all
// found room.
bool earn(Role& role, const Things& things);

// Refuses with COIN, GOLD, STAMINA or MISSING when the role has less. It does not take weapons and
// equipment: those are used up one by one, by their GUIDs.
void take(Role& role, const Thing& price);
void take(Role& role, const Things& prices);

// How many the role has of what can be taken.
uint64_t held(const Role& role, uint32_t kind, uint32_t id = 0);

}  // namespace server
