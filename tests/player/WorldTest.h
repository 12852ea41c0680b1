#pragma once
// The server's rules without game or sockets: players whose requests are answered at once, a clock
// that stands at noon until it is advanced, and seeded chance.

#include <gmock/gmock.h>

#include <list>
#include <optional>

#include "server/Clock.h"
#include "tests/kit/Game.h"
#include "tests/player/Player.h"

namespace server {

class WorldTest : public testing::Test {
protected:
  WorldTest();
  ~WorldTest() override { setClock({}); }

  // Logged in to an account, without a role.
  Player& logIn(const std::string& account);
  // Plays a new role, under an account of the same name.
  Player& join(const std::string& name, const Change& prepare = {});
  // Jumps the clock, and ticks once.
  void advance(int64_t seconds);
  // Another server, without players, on that file; without one its store is new and in memory.
  void restart(const std::filesystem::path& file = {});

  World& world() { return *m_world; }
  Store& store() { return *m_store; }

  const kit::TemporaryFolder m_folder;

private:
  int64_t m_time;
  std::optional<Store> m_store;
  std::optional<World> m_world;
  std::list<Player> m_players;
};

// Why the work is refused; nothing when it is not.
std::optional<Reason> refusalOf(const std::function<void()>& work);

}  // namespace server
