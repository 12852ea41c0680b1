#pragma once
// What the tests of the endless mode and of the tower share: a rich player, and quick ways to win
// and to lose.

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/login/UserObj.h"
#include "server/roles/Awards.h"
#include "tests/player/FightTest.h"

class RunTest : public FightTest {
protected:
  static constexpr uint64_t kCoins = 50000;

  void enterRich(const RoleChange& change = {}) {
    enterOpenCity([&](server::Role& role) {
      role.mutable_player()->set_coin(kCoins);
      if (change) change(role);
    });
  }

  // The random gen is bought, and has turned out so.
  static void holdDrawnGen(server::Role& role, uint32_t type, uint32_t param1,
                           uint32_t param2 = 0) {
    role.add_bought_gens(0);
    vmsg::CSGen& gen = *role.mutable_drawn_gen();
    gen.set_type(type);
    gen.set_param1(param1);
    gen.set_param2(param2);
    gen.set_cnt(1);
    gen.set_costcoin(0);
  }

  // A table's rows, to change them for game and server. Their keys must stay.
  template <class Master>
  static auto& rowsOf() {
    const auto& rows = the<Master>().rows();
    return const_cast<std::decay_t<decltype(rows)>&>(rows);
  }

  void picture(const std::string& name) { game.savePicture(name + ".png"); }
  static UserInfo& player() { return the<UserObj>().info; }
  // All that a run may change of his hero.
  static auto heroRecord() {
    const UserInfo& own = player();
    return std::tuple(own.HP, own.ATK, own.DEF, own.hit, own.atkSpeed, own.moveSpeed,
                      own.weaponCfgID, own.weapon.weaponguid(), own.weapon.level(),
                      own.weaponArr.at(0).weapon.cfgid());
  }

  static void killAll() {
    for (CEnemy* const monster : monsters()) monster->Die();
  }
  void giveUp() {
    game.tap("pause_btn");
    game.run(0.5);
    game.tap("giveup_btn");
  }
  bool shows(const char* widget) {
    return game.waitFor([&] { return game.has(widget); }, 15);
  }
};
