#pragma once
// What a player begins with.

#include <string>

#include "server/Role.pb.h"

namespace server {

// The hero is a row of PlayerInitCfg. Throws a Refusal when there is none.
Role newRole(uint32_t hero, const std::string& name);

}  // namespace server
