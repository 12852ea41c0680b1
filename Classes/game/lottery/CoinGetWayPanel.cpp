#include "Classes/game/lottery/CoinGetWayPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/EntryRow.h"
#include "Classes/game/lottery/LotteryControl.h"
#include "Classes/game/lottery/LotteryPanel.h"

using namespace eng;

namespace {

constexpr unsigned kWays[] = {ENTRY_BUY_COINS, ENTRY_TOWER, ENTRY_ARENA, ENTRY_SOUL_CARDS};
constexpr float kButtonPitch = 120;

}  // namespace

void CoinGetWayPanel::onOpen() {
  showOpenEntries(m_entries, kWays, kButtonPitch, {this, &CoinGetWayPanel::leaveFor});
}

void CoinGetWayPanel::leaveFor(unsigned entry) {
  close();
  the<LotteryControl>().getLotteryPanel().close();
  the<EntryControl>().enter(entry);
}
