#include "Classes/game/warmap/result/Advice.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/EntryControl.h"

void showOpenEntries(eng::ui::ListView& list, std::span<const unsigned> entries,
                     const eng::Handler<unsigned>& onChoose) {
  list.removeAllItems();
  for (const unsigned entry : entries) {
    if (!the<EntryControl>().isEntryOpen(entry)) continue;
    const eng::Ref<eng::ui::Button> button = the<EntryControl>().createEntryBtn(entry);
    button->onTap([onChoose, entry] { onChoose(entry); });
    list.addItem(button);
  }
}
