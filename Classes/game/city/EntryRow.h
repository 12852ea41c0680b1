#pragma once
// Buttons of the city's entries side by side in a panel: the groups, and all advice on where to get
// what the player lacks.

#include <span>

#include "engine/ui/Layout.h"

// Fills the row with those of the entries that are open; the handler gets the chosen one's id.
void showOpenEntries(eng::ui::Layout& row, std::span<const unsigned> entries, float distance,
                     const eng::Handler<unsigned>& onChoose);
