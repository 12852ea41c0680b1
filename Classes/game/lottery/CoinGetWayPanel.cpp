#include "Classes/game/lottery/CoinGetWayPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/EntryID.h"

using namespace eng;

namespace {

constexpr EntryID kWays[] = {ENTRY_BUY_COINS, ENTRY_TOWER, ENTRY_ARENA, ENTRY_SOUL_CARDS};
constexpr float kButtonPitch = 140;

// All of the lottery's panels that lie below make way.
void leaveFor(EntryID entry) {
  if (UIBoxLayer* const panels = UIBoxLayer::running()) panels->removeAllBoxes();
  the<EntryControl>().enter(entry);
}

}  // namespace

void CoinGetWayPanel::onOpen() {
  m_entries->removeAll();
  for (const EntryID entry : kWays) {
    if (!the<EntryControl>().isEntryOpen(entry)) continue;
    const Ref<ui::Button> button = the<EntryControl>().createEntryBtn(entry);
    button->setName("entry_btn_" + std::to_string(entry));
    whenTapped(*button, [entry] { leaveFor(entry); });
    m_entries->add(button);
  }
  centreChildren(*m_entries, kButtonPitch);
}
