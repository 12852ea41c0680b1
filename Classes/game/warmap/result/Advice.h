#pragma once
// The advice that a player gets when he is too weak: buttons of the city's entries that help.

#include <span>

#include "engine/ui/ListView.h"

// Genes, weapons, equipment, refit, evolution.
constexpr unsigned kEntriesToGrowStronger[] = {1027, 3, 2, 19, 1025};
// Stages, daily dungeons, daily activities.
constexpr unsigned kEntriesToLevelUp[] = {25, 23, 26};

// Fills the list with those of the entries that are open; the handler gets the chosen one's id.
void showOpenEntries(eng::ui::ListView& list, std::span<const unsigned> entries,
                     const eng::Handler<unsigned>& onChoose);
