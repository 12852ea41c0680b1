/*
 * Names the needed level and offers three entries that lead to experience.
 */
#include "Classes/game/tips/LevelNotEnoughPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/EntryRow.h"

namespace {

constexpr int kNeededLevelText = 1601;
constexpr unsigned kEntries[] = {ENTRY_WAR_MAP, ENTRY_TASKS, ENTRY_DAILY_DUNGEONS};
constexpr float kButtonDistance = 128;

}  // namespace

void LevelNotEnoughPanel::openWithLimitLevel(unsigned level) {
  open();
  m_prompt->setText(CVLib::formatText(TextStr(kNeededLevelText), level));
  // The row is set up again on each opening, and a tap on an entry comes back to enter().
  showOpenEntries(m_entries, kEntries, kButtonDistance, {this, &LevelNotEnoughPanel::enter});
}

void LevelNotEnoughPanel::enter(unsigned entry) {
  // Closes first, so that the entry does not open beneath this panel.
  close();
  the<EntryControl>().enter(entry);
}
