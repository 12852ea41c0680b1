#pragma once
// What the tests of the growth screens share: a rich player, and a look at marks and buttons.

#include <gmock/gmock.h>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/login/UserObj.h"
#include "server/roles/Awards.h"
#include "tests/player/PlayerTest.h"

class GrowthTest : public PlayerTest {
protected:
  static constexpr uint32_t kCoins = 1'000'000;
  static constexpr uint32_t kGold = 5000;

  static const UserInfo& user() { return the<UserObj>().info; }

  void enterRich(const RoleChange& change = {}) {
    enterOpenCity([&](server::Role& role) {
      role.mutable_player()->set_coin(kCoins);
      role.mutable_gold()->set_gold(kGold);
      if (change) change(role);
    });
    settle();
  }

  void open(unsigned entry) {
    openEntry(entry);
    settle();
  }

  void tapAndSettle(std::string_view widget) {
    game.tap(widget);
    settle();
  }

  // The second tap comes before any answer.
  void tapTwice(std::string_view widget) {
    const eng::Point place = game.find(widget)->worldRect().middle();
    game.tap(widget);
    game.tap(place);
    settle();
  }

  bool isUsable(std::string_view button) const {
    return game.has(button) && game.find(button)->isTouchEnabled();
  }
};
