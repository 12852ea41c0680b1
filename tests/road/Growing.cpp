// What the traveller does when he is beaten: the advice of the panel of defeat, as far as his means
// go.
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/login/UserObj.h"
#include "engine/base/Log.h"
#include "tests/road/Traveller.h"

namespace {

// Each row names an entry, the widgets that lead from its screen to the right page, and the taps
// that grow() hands to repeatWhileItCosts() there. An empty way means that the entry's own screen
// is already the place.
const struct {
  EntryID entry;
  std::vector<std::string> way;
  std::vector<std::string> step;  // that he repeats
} kWaysToGrow[] = {
    {ENTRY_WEAPON_LIB, {"CWeaponLibPanelNew/item_0"}, {"auto_sel_btn", "do_lv_up_btn"}},
    {ENTRY_WEAPON_LIB, {"CWeaponLibPanelNew/item_0", "advance_btn"}, {"do_adv_btn"}},
    {ENTRY_EQUIPMENT, {"EquipLibListPanel/item_1"}, {"auto_btn", "do_lv_up_btn"}},
    {ENTRY_EQUIPMENT, {"EquipLibListPanel/item_0"}, {"auto_btn", "do_lv_up_btn"}},
    {ENTRY_EVOLUTION, {}, {"evolution_btn"}},
    {ENTRY_GENES, {}, {"gen_btn", "sure_btn", "save_btn"}},
};

}  // namespace

void Traveller::grow() {
  eng::log("[road]he grows");
  // Cleared first: while it is set, moveOnInTask() keeps him away from new stages and followTask()
  // leads back here.
  m_feelsWeak = false;
  putOnWhatHeHas();
  for (const auto& [entry, way, step] : kWaysToGrow) {
    if (!the<EntryControl>().isEntryOpen(entry)) continue;
    openEntry(entry);
    // It stops at the first widget that is missing, so nothing behind it is tapped and the step is
    // left out. For an empty way it is true at once.
    const bool isThere = std::ranges::all_of(way, [this](const std::string& widget) {
      pause();
      if (!game.has(widget)) return false;  // there may be no second piece
      game.tap(widget);
      return true;
    });
    if (isThere) repeatWhileItCosts(step);
    goHome();
  }
}

bool Traveller::isVIP() { return the<UserObj>().info.VIPLv > 0; }

void Traveller::fetchGold() {
  // Both branches end at the store's panel, where the same item is bought.
  if (the<EntryControl>().isEntryOpen(ENTRY_FIRST_CHARGE)) {
    openEntry(ENTRY_FIRST_CHARGE);
    tapThrough({"FirstChargePanel/get_btn"});
  } else {
    tapThrough({"gold_add_btn"});
  }
  tapThrough({"RmbShopPanel/item_1"});
  waitForReply(vmsg::CMD_GOLD_BUY_STORE);
  goHome();
}

void Traveller::putOnWhatHeHas() {
  if (!the<EntryControl>().isEntryOpen(ENTRY_ROLE)) return;
  openEntry(ENTRY_ROLE);
  tapThrough({"equip_tab_btn"});
  pause();
  // The number grows only past a piece whose place is taken. When cell 0 is put on, cell 0 is
  // tapped again, for the next piece has moved up into it; when its place is taken, cell 1
  // follows.
  for (int cell = 0; tapAny({"bag_cell_" + std::to_string(cell)}); pause()) {
    pause();
    if (!game.has("equip_btn")) break;
    const bool isPlaceTaken = game.has("worn_card");
    game.tap(isPlaceTaken ? "EquipInfoPanel/close_btn" : "equip_btn");
    cell += isPlaceTaken;
  }
  goHome();
}

void Traveller::repeatWhileItCosts(const Taps& widgets) {
  for (uint64_t coins = 0; std::exchange(coins, the<UserObj>().info.coin) != coins;) {
    game.run(2);  // what the last step has used up flies away
    for (const std::string& widget : widgets) {
      // A button that cannot be tapped is passed over, and the others of the step still get their
      // turn.
      tapAny({widget});
      pause();
    }
  }
}
