#pragma once
// Stamina comes back by itself, one point after the other, until it is full.

#include "server/Role.pb.h"

namespace server {

// Brings the role's stamina up to this moment.
void recoverStamina(Role& role);

// 0 when it is full.
int32_t secondsToNextStamina(const Role& role);

}  // namespace server
