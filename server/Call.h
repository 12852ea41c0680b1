#pragma once
// The turn of one request. A handler reads the request, changes the role and fills the reply:
//
//   void queryGold(Call& call) {
//     *call.reply().mutable_goldrespond()->mutable_querygoldrsp() = call.role().gold();
//   }

#include "server/Turn.h"

namespace server {

class Call : public Turn {
public:
  Call(World& world, Session& who, const Request& what);

  Session& session;
  const Request& request;

  // The role that asks.
  Role& role();

  // The answer, which carries the request's command. Who never asks for it does not answer.
  Message& reply();
  bool hasReply() const { return m_reply != nullptr; }
  // The reply holds what this push would tell, so it is left out: told twice, the client would cut
  // its effects short. A push under the request's own command is left out anyway.
  void carries(vmsg::CS_CMD_ID push);
  // The same for the bag as it is now, which goes into that member of the reply.
  void carryBag(vmsg::CSBagInfo& member);
  // The client may have missed some: it gets every push and what features tell of changes, whether
  // there are any or not.
  void repeatPushes();
  // More news for who asks; they follow the reply and the pushes.
  Message& notice(vmsg::CS_CMD_ID command);
  // Shows only him what announce() shows to everybody.
  void tell(uint32_t notice, const std::vector<std::string>& words = {});

private:
  Message* m_reply = nullptr;
};

}  // namespace server
