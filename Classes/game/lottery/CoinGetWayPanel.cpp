#include "Classes/game/lottery/CoinGetWayPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/EntryRow.h"

using namespace eng;

namespace {

constexpr unsigned kWays[] = {ENTRY_BUY_COINS, ENTRY_TOWER, ENTRY_ARENA, ENTRY_SOUL_CARDS};
constexpr float kButtonPitch = 140;

// All of the lottery's panels that lie below make way.
void leaveFor(unsigned entry) {
  if (UIBoxLayer* const panels = UIBoxLayer::running()) panels->removeAllBoxes();
  the<EntryControl>().enter(entry);
}

}  // namespace

void CoinGetWayPanel::onOpen() { showOpenEntries(m_entries, kWays, kButtonPitch, leaveFor); }
