/*
 * Gives the arsenal tests their steps: they open a screen, tap a widget and let replies and
 * animations run out before looking.
 */
#pragma once
// A player who looks after weapons and equipment.

#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/EntryID.h"
#include "engine/ui/TableView.h"
#include "tests/player/Belongings.h"
#include "tests/player/PlayerTest.h"

class ArsenalTest : public PlayerTest {
protected:
  void enter(EntryID entry) {
    the<EntryControl>().enter(entry);
    finish();
  }
  // Taps, and waits for all that follows from it.
  void tap(std::string_view widget) {
    game.tap(widget);
    finish();
  }
  // Settles twice, since the 0.3 seconds between may start something new.
  void finish() {
    settle();
    game.run(0.3);
    settle();
  }
  void letEffectsEnd() { game.run(4); }

  eng::ui::ListView& list(std::string_view path) {
    return dynamic_cast<eng::ui::ListView&>(*game.find(path));
  }
  void openFirstWeapon() {
    enter(ENTRY_WEAPON_LIB);
    game.tap(list("CWeaponLibPanelNew/table").item(0)->get<eng::ui::Widget>("item_0"));
    finish();
  }
  void openFirstPiece() {
    enter(ENTRY_EQUIPMENT);
    game.tap(list("EquipLibListPanel/table").item(0)->get<eng::ui::Widget>("item_0"));
    finish();
  }
  // In the open list of materials.
  void tick(std::initializer_list<size_t> rows) {
    auto& table = dynamic_cast<eng::ui::TableView&>(*game.find("table")->children().at(0));
    for (const size_t row : rows) {
      // The row is brought into view and given a frame before its cell is asked for, as a table
      // need not hold cells out of sight.
      table.scrollToRow(row);
      game.step();
      game.tap(dynamic_cast<eng::ui::Widget&>(*table.cellAt(row)));
    }
  }
  // What the server has stored, not what the screen shows.
  uint64_t coins() { return storedRole().player().coin(); }
};
