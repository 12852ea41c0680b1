#pragma once
// The entries of the city that always have a panel to show, for those who visit them all: the
// monkey and the benchmarks. Each adds the special ones that it can deal with.

#include <vector>

#include "Classes/game/city/EntryID.h"

inline std::vector<unsigned> panelEntries(std::initializer_list<unsigned> more = {}) {
  std::vector<unsigned> entries = {
      ENTRY_ROLE,           ENTRY_EQUIPMENT,    ENTRY_RANKINGS,      ENTRY_GOLD_STORE,
      ENTRY_LOTTERY,        ENTRY_SOUL_CARDS,   ENTRY_CHAT,          ENTRY_MAIL,
      ENTRY_TASKS,          ENTRY_SIGN_IN,      ENTRY_BUY_COINS,     ENTRY_DAILY_ACTS,
      ENTRY_SETTINGS,       ENTRY_REFIT,        ENTRY_LIMITED_STORE, ENTRY_ACTIVITIES,
      ENTRY_DAILY_DUNGEONS, ENTRY_WAYS_TO_GROW, ENTRY_WAR_MAP,       ENTRY_FIRST_CHARGE,
      ENTRY_WEAPON_LIB,     ENTRY_WEAPON_ARRAY, ENTRY_EVOLUTION,     ENTRY_ELEMENTS,
      ENTRY_GENES,          ENTRY_FRIENDS,      ENTRY_GUILD,         ENTRY_ARENA,
      ENTRY_TOWER,          ENTRY_ELITE_STAGES, ENTRY_BLACK_MARKET,  ENTRY_FRAGMENTS};
  entries.insert(entries.end(), more);
  return entries;
}
