#pragma once
// The advice that a player gets when he is too weak: buttons of the city's entries that help.

#include <span>

#include "Classes/game/city/EntryID.h"
#include "engine/ui/Layout.h"

constexpr unsigned kEntriesToGrowStronger[] = {ENTRY_GENES, ENTRY_WEAPONS_GROUP, ENTRY_EQUIPMENT,
                                               ENTRY_REFIT, ENTRY_EVOLUTION};
constexpr unsigned kEntriesToLevelUp[] = {ENTRY_WAR_MAP, ENTRY_DAILY_DUNGEONS,
                                          ENTRY_DAILY_ACTS_HINT};

// Those of the entries that are open, or a word of comfort; the handler gets the chosen one's id.
void showAdvice(eng::ui::Layout& row, std::span<const unsigned> entries,
                const eng::Handler<unsigned>& onChoose);
