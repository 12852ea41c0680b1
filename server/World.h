#pragma once
// Everybody who is connected, and the features that answer them.

#include <list>
#include <string_view>
#include <unordered_map>

#include "server/Call.h"
#include "server/Store.h"

namespace server {

class World {
public:
  explicit World(Store& store);

  // The session stays where it is until it leaves.
  Session& enter();
  void leave(Session& session);

  // Answers one request of a client, which came with this check value; anything may be in it.
  void handle(Session& session, std::string_view bytes, uint32_t check);

  // Once a second, for what runs by itself.
  void tick();

  Store& store() { return m_store; }
  std::list<Session>& sessions() { return m_sessions; }

private:
  void dispatch(Session& session, const vmsg::VCli2LogicSvrMsg& request);

  Store& m_store;
  std::unordered_map<uint32_t, const Command*> m_commands;
  std::list<Session> m_sessions;
};

// The head that the client expects on everything.
void fillHead(vmsg::VLogicSvr2CliMsg& message, uint32_t command, uint32_t uin);

}  // namespace server
