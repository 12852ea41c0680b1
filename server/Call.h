#pragma once
// One request on its way through the server. A handler reads the request, changes the role and
// fills the reply:
//
//   void queryGold(Call& call) {
//     *call.reply().mutable_goldrespond()->mutable_querygoldrsp() = call.role().gold();
//   }

#include <deque>
#include <optional>

#include "server/Refusal.h"
#include "server/Session.h"
#include "server/Store.h"

namespace server {

class World;

class Call {
public:
  Call(World& world, Session& session, const vmsg::VCli2LogicSvrMsg& request);

  World& world;
  Session& session;
  const vmsg::VCli2LogicSvrMsg& request;

  uint32_t command() const { return request.msg_head().msgid(); }

  // The role that asks. What is changed in it is stored once the handler is through.
  Role& role();

  // The answer, which carries the request's command. Who never asks for it does not answer.
  vmsg::VLogicSvr2CliMsg& reply();
  // News that the client did not ask for; they follow the answer.
  vmsg::VLogicSvr2CliMsg& notice(vmsg::CS_CMD_ID command);

private:
  friend World;
  void finish();

  std::optional<Role> m_role;
  std::string m_stored;
  std::optional<vmsg::VLogicSvr2CliMsg> m_reply;
  std::deque<vmsg::VLogicSvr2CliMsg> m_notices;
};

// What must have happened before a command is heard.
enum class Needs { NOTHING, ACCOUNT, ROLE };

// A feature is a table of these.
struct Command {
  uint32_t id;
  void (*handle)(Call&);
  Needs needs = Needs::ROLE;
};

}  // namespace server
