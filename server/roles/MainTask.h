#pragma once
// The one main task that a role has at a time.

#include "server/Call.h"

namespace server {

// As it stands before it is received. The id is a row of TaskCfg.
vmsg::CSTask newTask(uint32_t id);

// Whether the role has done what its task asks for.
bool isTaskDone(const Role& role);

// Tells the client when the task that it works on is done now.
void checkTask(Call& call);

}  // namespace server
