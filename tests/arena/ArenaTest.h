#pragma once
// A player in the arena, who gets everywhere by taps.

#include "Classes/game/arena/CArenaControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/login/UserObj.h"
#include "server/Clock.h"
#include "server/roles/Awards.h"
#include "server/roles/Rivals.h"
#include "tests/player/FightTest.h"

class ArenaTest : public FightTest {
protected:
  // With the gear of the rival of his level. He has fought before, and has had the explanation.
  void enterAsVeteran(const RoleChange& change = {}) {
    enterOpenCity([&](server::Role& role) {
      makeVeteran(role);
      if (change) change(role);
    });
  }

  void makeVeteran(server::Role& role) {
    const server::Role rival = storedRole(server::rivalUin(9));
    role.mutable_player()->set_level(rival.player().level());
    role.mutable_player()->set_weaponcfgid(rival.player().weaponcfgid());
    *role.mutable_weapons() = rival.weapons();
    *role.mutable_worn() = rival.worn();
    role.set_arena_score(1310);
    role.mutable_daily()->set_day(server::today());
    role.mutable_daily()->set_arena_visited(true);
    server::give(role, {server::coins(50000), server::gold(500)});
  }

  void openArena() {
    openEntry(ENTRY_ARENA);
    settle();
    game.run(0.5);
  }

  void tapAndWait(std::string_view widget) {
    game.tap(widget);
    settle();
    game.run(0.5);
  }

  // From the main panel until the hero obeys.
  void challenge() {
    tapAndWait("match_btn");
    game.tap("hand_challenge_btn");
    awaitDuel();
  }

  void awaitDuel() {
    waitForScene(CArenaControl::kFightScene);
    game.run(0.5);
    if (game.has("tip_img")) game.tap("tip_img");
    waitForFight();
  }

  void leaveResult() {
    game.tap("sure_btn");
    waitForScene(the<UserObj>().info.sceneID);
  }
};
