#include "Classes/game/warmap/result/Advice.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/utils/Text.h"

namespace {

constexpr float kDistance = 124;
constexpr int kNothingOpenText = 1694;

}  // namespace

void showOpenEntries(eng::ui::Layout& row, std::span<const unsigned> entries,
                     const eng::Handler<unsigned>& onChoose) {
  row.removeAll();
  for (const unsigned entry : entries) {
    if (!the<EntryControl>().isEntryOpen(entry)) continue;
    const eng::Ref<eng::ui::Button> button = the<EntryControl>().createEntryBtn(entry);
    button->onTap([onChoose, entry] { onChoose(entry); });
    row.add(button);
  }
  if (row.childCount() == 0)
    row.add(
        eng::make<eng::ui::Label>(TextStr(kNothingOpenText), eng::Font{"fonts/vondufont.ttf", 24}));
  centreChildren(row, kDistance);
}
