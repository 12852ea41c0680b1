#pragma once
// The base of every feature's proxy, which asks the server and hands its replies on. One line asks:
//
//   void FriendProxy::sendDelRqst(uint32_t uin) {
//     request(vmsg::CMD_FRIEND_DELETE)->mutable_friendrequest()->set_frienddelrqst(uin);
//   }
//
// and one line in the constructor says who takes a reply:
//
//   FriendProxy::FriendProxy() {
//     listen({
//         REPLY(vmsg::CMD_FRIEND_DELETE, friendrespond, frienddelrsp, onDeleted),
//         REPLY(vmsg::CMD_FRIEND_QUERY, friendrespond, friendqueryrsp, onList),
//     });
//   }

#include <vector>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/net/QNetMgr.h"
#include "engine/base/Object.h"

// A request with its header filled in. It is sent when it goes out of scope: in the line that makes
// it, or behind the lines that put several values in.
class Request {
public:
  Request(uint32_t command, const QNetMgr::Sender& sender);
  ~Request();
  Request(const Request&) = delete;
  Request& operator=(const Request&) = delete;

  vmsg::VCli2LogicSvrMsg* operator->() { return &m_envelope; }

private:
  vmsg::VCli2LogicSvrMsg m_envelope;
};

class QBaseProxy : public eng::Object {
public:
  using Envelope = vmsg::VLogicSvr2CliMsg;

  ~QBaseProxy() override;

  // The first row that knows the reply takes it. One with an error is a refusal, whatever else it
  // carries.
  virtual void DoRsp(const Envelope& reply);
  // A request of this proxy is refused, or will never be answered: whoever waits for it is let go.
  void refuse(const vmsg::CSCommonErrMsg& error);
  // What a feature does then beyond that. The player is told anyway.
  virtual void fault(const vmsg::CSCommonErrMsg& /*error*/) {}

protected:
  struct Row {
    uint32_t command;
    bool (*take)(const Envelope& reply);  // false when the reply is another one
  };
  void listen(std::vector<Row> rows);

  // The first asks in the player's name. The second names another sender, as before the login.
  static Request request(uint32_t command);
  static Request request(uint32_t command, const QNetMgr::Sender& sender) {
    return {command, sender};
  }

private:
  std::vector<Row> m_rows;
};

// A reply is known by the member that it carries, under whichever command it comes: the same news
// may answer a request or come unasked. The handler takes the member.
#define REPLY(command, wrapper, member, handler)         \
  {                                                      \
    command, [](const vmsg::VLogicSvr2CliMsg& reply) {   \
      if (!reply.wrapper().has_##member()) return false; \
      handler(reply.wrapper().member());                 \
      return true;                                       \
    }                                                    \
  }

// The same for a reply that is known by its command, and without the member says that there is
// nothing.
#define REPLY_OR_NOTHING(command, wrapper, member, handler)  \
  {                                                          \
    command, [](const vmsg::VLogicSvr2CliMsg& reply) {       \
      if (reply.msg_head().msgid() != command) return false; \
      handler(reply.wrapper().member());                     \
      return true;                                           \
    }                                                        \
  }

// A reply without a member is known by its command. The handler takes nothing.
#define REPLY_HEADER(command, handler)                       \
  {                                                          \
    command, [](const vmsg::VLogicSvr2CliMsg& reply) {       \
      if (reply.msg_head().msgid() != command) return false; \
      handler();                                             \
      return true;                                           \
    }                                                        \
  }
