/*
 * Tells the player which level is needed and offers shortcuts to those of three fixed entries that
 * are open now. The row is built anew at each opening.
 */
#include "Classes/basic/tips/LevelNotEnoughPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/utils/Text.h"

namespace {

constexpr int kNeededLevelText = 1601;
constexpr unsigned kEntries[] = {25, 14, 23};
constexpr int kButtonWidth = 120;
constexpr int kButtonDistance = 128;

}  // namespace

void LevelNotEnoughPanel::openWithLimitLevel(unsigned level) {
  open();
  m_prompt->setText(CVLib::formatText(TextStr(kNeededLevelText), level));
  showEntries();
}

// The entries that are open, side by side in the middle.
void LevelNotEnoughPanel::showEntries() {
  EntryControl& entries = the<EntryControl>();
  std::vector<unsigned> open;
  for (const unsigned entry : kEntries) {
    if (entries.isEntryOpen(entry)) open.push_back(entry);
  }

  m_entries->removeAll();
  const eng::Size area = m_entries->size();
  // The last button has no gap behind it. Three buttons take 3 * 128 - 8 = 376, so the first
  // middle lies 188 - 60 = 128 left of the centre, the second on it, the third 128 to its right.
  const int rowWidth =
      static_cast<int>(open.size()) * kButtonDistance - (kButtonDistance - kButtonWidth);
  float x = area.width / 2 - static_cast<float>(rowWidth / 2 - kButtonWidth / 2);
  for (const unsigned entry : open) {
    const eng::Ref<eng::ui::Button> button = entries.createEntryBtn(entry);
    button->setPosition(x, area.height / 2);
    // The entry is captured by value, since the tap comes long after the loop.
    whenTapped(*button, [this, entry] {
      close();
      the<EntryControl>().enter(entry);
    });
    m_entries->add(button);
    x += kButtonDistance;
  }
}
