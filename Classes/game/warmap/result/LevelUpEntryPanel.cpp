/*
 * Offers the open entries that help to level up; a choice also closes the BeStrongerPanel, so that
 * neither panel stays over the entry.
 */
#include "Classes/game/warmap/result/LevelUpEntryPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/game/warmap/result/Advice.h"
#include "Classes/game/warmap/result/BeStrongerPanel.h"

void LevelUpEntryPanel::onOpen() {
  showAdvice(widget<eng::ui::Layout>("entrys_list"), kEntriesToLevelUp,
             {this, &LevelUpEntryPanel::enter});
}

void LevelUpEntryPanel::enter(unsigned entry) {
  close();
  the<WarMapControl>().getBeStrongerPanel().close();
  the<EntryControl>().enter(entry);
}
