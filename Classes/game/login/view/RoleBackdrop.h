#pragma once
// What the role panels have in common: the night behind them, the lamps in front of it, and the
// disc that a hero hovers on.

#include "engine/nodes/Node.h"

class BasePanel;

// The armatures of all that. The login scene loads them, LoginControl::finalize() lets them go.
inline constexpr const char* kRoleEffects[] = {"ut00026", "denglujiemian", "denglujiemianqianjin"};

// Behind the panel's layout, which it makes cover the screen.
void addRoleBackdrop(BasePanel& panel);

// Gently up and down, for ever.
void hover(eng::Node& node);
