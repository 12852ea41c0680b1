#pragma once
// The entries of the city: which are open, their buttons, and the way in. Each feature has a row
// in EntryControl.cpp.

#include "Classes/game/city/EntryID.h"
#include "engine/ui/Controls.h"

class EntryControl {
public:
  bool isEntryOpen(unsigned entryID) const;
  // Named "entry_" and the id, with the entry's name at its foot.
  eng::Ref<eng::ui::Button> createEntryBtn(unsigned entryID);
  // Empty for an entry that the table lacks.
  std::string getEntryIcon(unsigned entryID) const;
  // 0 when no entry leads there.
  unsigned getEntryIDByModuleID(unsigned moduleID) const;
  // Opens the feature, also behind a closed entry: those are not shown.
  void enter(unsigned entryID);
};
