#pragma once
// A player with money in an open city, and his ways into the shops.

#include <gmock/gmock.h>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/shop/ShopControl.h"
#include "engine/app/View.h"
#include "server/roles/Awards.h"
#include "tests/player/PlayerTest.h"

class ShopsTest : public PlayerTest {
protected:
  static constexpr int64_t kHour = 60 * 60;
  static constexpr int64_t kDay = 24 * kHour;

  void enterRich() {
    enterOpenCity([](server::Role& role) {
      server::give(role, {server::coins(100'000), server::gold(1000)});
    });
  }
  void visit(unsigned entryID, uint32_t query) {
    openEntry(entryID);
    waitForReply(query);
  }
  // Says yes in the dialog, and waits for what that asks.
  void agree(uint32_t command) {
    game.run(0.5);
    game.tap("yes_btn");
    waitForReply(command);
  }
  // Until the order is answered and the channel has reported its payment.
  void waitForPayment() {
    waitForReply(vmsg::CMD_GOLD_BUY_STORE);
    game.run(1);
    settle();
  }
  // A panel needs a moment to turn in.
  void tapAndLook(std::string_view widget) {
    game.tap(widget);
    game.run(0.5);
  }
  template <class T>
  T& shown(std::string_view widget) {
    return dynamic_cast<T&>(*game.find(widget));
  }

  static const UserInfo& user() { return the<UserObj>().info; }
};
