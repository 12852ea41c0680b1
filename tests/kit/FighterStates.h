#pragma once
// What a failed test shows of a fighter's state: its name.

#include <iosfwd>

#include "Classes/game/role/ActionState.h"

void PrintTo(ActionState state, std::ostream* out);
