#pragma once
// The clients that are connected, and the features that answer them. Whatever happens here happens
// inside a Turn.

#include <functional>
#include <list>
#include <optional>
#include <string_view>
#include <unordered_map>

#include "server/Call.h"
#include "server/Store.h"

namespace server {

struct Command;

class World {
public:
  // A store without rivals gets them.
  explicit World(Store& store);

  // The session stays where it is until it leaves.
  Session& enter();
  void leave(Session& session);

  // Answers one request of a client, which came with this check value; anything may be in it.
  void handle(Session& session, std::string_view bytes, uint32_t check);
  // Once a second, for what runs by itself.
  void tick();
  // A turn that nobody has asked for. Whether it went through; if not, the log says why.
  bool run(const std::function<void(Turn&)>& work);

  Store& store() { return m_store; }
  Memory& memory() { return m_memory; }
  std::list<Session>& sessions() { return m_sessions; }

private:
  void dispatch(Call& call) const;
  // The work ends by saving the turn. Nothing when it went through.
  std::optional<Reason> attempt(Turn& turn, const std::function<void()>& work);

  Store& m_store;
  Memory m_memory;
  std::unordered_map<uint32_t, const Command*> m_commands;
  std::list<Session> m_sessions;
};

// Fills the message that tells a player why a command has failed.
void showError(uint32_t command, Reason reason, Message& message);

// For a request that names several: does the deed for each of them that can have it, and tells the
// player why others can't. Refuses when nobody can. A deed that refuses must have changed nothing.
template <class List, class Deed>
void doForEach(Call& call, const List& list, Deed deed) {
  std::optional<Refusal> refusal;
  bool isAnyDone = false;
  for (const auto& each : list) {
    try {
      deed(each);
      isAnyDone = true;
    } catch (const Refusal& reason) {
      refusal = reason;
    }
  }
  if (!refusal) return;
  if (!isAnyDone) throw *refusal;
  showError(call.request.msg_head().msgid(), refusal->reason, call.notice(vmsg::CMD_ERROR));
}

}  // namespace server
