/*
 * Fills a row anew with a button for each entry that is open at this moment, in the order given.
 * What opens later shows only after another call.
 */
#include "Classes/game/city/EntryRow.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/game/city/EntryControl.h"

using namespace eng;

void showOpenEntries(ui::Layout& row, std::span<const unsigned> entries, float distance,
                     const Handler<unsigned>& onChoose) {
  row.removeAll();
  for (const unsigned entry : entries) {
    if (!the<EntryControl>().isEntryOpen(entry)) continue;
    const Ref<ui::Button> button = the<EntryControl>().createEntryBtn(entry);
    // Handler and id are copied into the closure, since the tap comes long after this call has
    // returned.
    button->onTap([onChoose, entry](ui::Widget& tapped) {
      GuideContainer::tellTapped(tapped);
      onChoose(entry);
    });
    row.add(button);
  }
  centreChildren(row, distance);
}
