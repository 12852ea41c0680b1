#pragma once
// Gives things to the role that asks, and tells its client what it has now.

#include <vector>

#include "server/Call.h"

namespace server {

// Of any kind of THING_TYPE; the id is a row of that kind's table. Throws a Refusal when there is
// no room for it.
void give(Call& call, uint32_t kind, uint32_t id, uint32_t count);

// Gives what is in a gift package, a row of PackageCfg, and returns it.
std::vector<vmsg::CSAwardElement> givePackage(Call& call, uint32_t package);

// A weapon as nobody has used it yet, for this role. The id is a row of WeaponCfg.
vmsg::CSWeapon newWeapon(Role& role, uint32_t id);

// Cells of the bag that hold nothing.
int freeCells(const Role& role);

// Take what something costs. They throw a Refusal when the role has less.
void payGold(Call& call, uint32_t price);
void payStamina(Call& call, uint32_t points);

}  // namespace server
