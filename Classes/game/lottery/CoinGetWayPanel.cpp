/*
 * Shows a button for each way to get coins that is open to the player, and takes him there on a
 * tap. The buttons come from the table kWays, so another way needs only another row.
 */
#include "Classes/game/lottery/CoinGetWayPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/lottery/LotteryControl.h"
#include "Classes/game/lottery/LotteryPanel.h"

using namespace eng;

namespace {

constexpr struct {
  unsigned entry;
  const char* picture;
} kWays[] = {
    {ENTRY_BUY_COINS, "entry/btn_buy_coin_entry_up.png"},
    {ENTRY_TOWER, "entry/btn_nothing_land_entry_up.png"},
    {ENTRY_ARENA, "entry/btn_arena_entry_up.png"},
    {ENTRY_SOUL_CARDS, "entry/btn_qianghun_entry_up.png"},
};
constexpr ui::Margin kGapBehind{.right = 20};

}  // namespace

void CoinGetWayPanel::onOpen() {
  // Built anew at each opening, because entries may have opened or closed since the last time.
  m_entries->removeAll();
  for (const auto& [entry, picture] : kWays) {
    if (!the<EntryControl>().isEntryOpen(entry)) continue;
    const Ref<ui::Button> button = make<ui::Button>();
    // The entry's number makes the name unique within the list.
    button->setName("entry_btn_" + std::to_string(entry));
    button->setPictures(picture);
    button->setGravity(ui::Widget::kCentred);
    button->setMargin(kGapBehind);
    whenTapped(*button, [this, entry] { leaveFor(entry); });
    m_entries->add(button);
  }
}

void CoinGetWayPanel::leaveFor(unsigned entry) {
  // This panel and the lottery panel that it belongs with are closed before the entry is entered,
  // so neither stays open over the new place.
  close();
  the<LotteryControl>().getLotteryPanel().close();
  the<EntryControl>().enter(entry);
}
