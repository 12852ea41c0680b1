#pragma once
// Gives things to the role that asks, and tells its client what it has now.

#include "server/Call.h"

namespace server {

// Of any kind of THING_TYPE; the id is a row of that kind's table. Throws a Refusal when there is
// no room for it.
void give(Call& call, uint32_t kind, uint32_t id, uint32_t count);

// Takes what something costs. Throws a Refusal when the role has less.
void payGold(Call& call, uint32_t price);

}  // namespace server
