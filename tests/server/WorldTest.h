#pragma once
// The server's rules without game or sockets: players whose requests are answered at once, a clock
// that stands at noon until it is advanced, and seeded chance.

#include <gmock/gmock.h>

#include <list>
#include <optional>

#include "server/Clock.h"
#include "server/World.h"
#include "tests/kit/Game.h"

namespace server {

using Change = std::function<void(Role&)>;

class Player {
public:
  explicit Player(World& world);

  // The reply, which is empty when there is none. The test fails on a refusal.
  Message ask(uint32_t command, Request request = {});
  // Nothing when the request is accepted.
  std::optional<Reason> refusal(uint32_t command, Request request = {});

  // The commands of all that has come since this player's last request was sent, or since forget().
  std::vector<uint32_t> heard() const;
  // The latest of these under a command; empty when there is none.
  Message last(uint32_t command) const;
  void forget() { m_inbox.clear(); }

  // As it is stored.
  Role role() const { return m_world.store().load(uin).value(); }
  // In a turn of its own.
  void change(const Change& change);
  // The link is lost.
  void leave() { m_world.leave(session); }

  Session& session;
  uint32_t uin = 0;

private:
  World& m_world;
  std::vector<Message> m_inbox;
};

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
