/*
 * Fills a row with buttons for those of the given entries that are open, or with one line of text
 * when that leaves the row without children, and centres the result.
 */
#include "Classes/game/warmap/result/Advice.h"

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/game/city/EntryRow.h"

namespace {

constexpr float kDistance = 124;
constexpr int kNothingOpenText = 1694;

}  // namespace

void showAdvice(eng::ui::Layout& row, std::span<const unsigned> entries,
                const eng::Handler<unsigned>& onChoose) {
  showOpenEntries(row, entries, kDistance, onChoose);
  if (row.childCount() == 0)
    row.add(eng::make<eng::ui::Label>(TextStr(kNothingOpenText), textFont(24)));
  centreChildren(row, kDistance);
}
