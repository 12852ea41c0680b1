#pragma once
// The entries of the city: which are open, their buttons, and the way in. None is open yet.

#include "engine/ui/Controls.h"

class EntryControl {
public:
  bool isEntryOpen(unsigned /*entryID*/) const { return false; }
  // Named "entry_" and the id.
  eng::Ref<eng::ui::Button> createEntryBtn(unsigned entryID);
  // Opens the feature, also behind a closed entry: those are not shown.
  void enter(unsigned entryID);
};
