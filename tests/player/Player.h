#pragma once
// A player without a game: he says to the server what a client would say, is answered at once, and
// keeps what he hears. WorldTest::join() and PlayerTest::otherPlayer() make one.

#include <functional>
#include <iosfwd>
#include <optional>
#include <string>
#include <vector>

#include "server/World.h"

namespace server {

using Change = std::function<void(Role&)>;

// What a failed test shows of a refusal.
void PrintTo(Reason reason, std::ostream* out);

// A new role, under an account of the same name.
uint32_t addRole(Store& store, const std::string& name, const Change& prepare = {});

class Player {
public:
  explicit Player(World& world);
  // Plays a stored role, with its account.
  void logIn(uint32_t role);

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

}  // namespace server
