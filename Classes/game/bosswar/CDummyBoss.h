#pragma once
// The world boss on one player's screen. Hits show on it, but never take its last hit point: only
// the server kills it.

#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/ServerKept.h"

class CDummyBoss : public ServerKept<CEnemy> {
public:
  // A hit would have killed it: the server should hear of that at once.
  static constexpr std::string_view BOSS_DIE_UP_DATA = "boss_die_up_data";

  using ServerKept::ServerKept;

private:
  void lastPointKept() override { raise(BOSS_DIE_UP_DATA); }
};
