/*
 * Talks to a World by direct calls, without a socket. The constructor hooks the session's send
 * callback to an inbox; refusal() fills in the head, seals the bytes, hands them to the world and
 * searches the inbox for an error. ask() adds the reply and a test failure, and logIn() is an
 * ask() that first names the role and its account.
 */
#include "tests/player/Player.h"

#include <gtest/gtest.h>

#include "Classes/CfgMaster/ErrorCodeMaster.h"
#include "Classes/socket/wire/Seal.h"
#include "server/roles/NewRole.h"

namespace server {

void PrintTo(Reason reason, std::ostream* out) {
  const auto code = static_cast<uint32_t>(reason);
  // Streaming a null pointer as text is undefined, hence the fallback for a code without a
  // description.
  const char* const words = the<ErrorCodeCfgMaster>().getErrDesc(static_cast<int>(code));
  *out << code << " (" << (words ? words : "not in the table") << ")";
}

uint32_t addRole(Store& store, const std::string& name, const Change& prepare) {
  Role role = newRole(1, name);
  if (prepare) prepare(role);
  return store.add(name, name, role).value();
}

Player::Player(World& world) : session(world.enter()), m_world(world) {
  // The callback keeps this object's address, so a Player must stay where it was made.
  session.send = [this](const Message& message) { m_inbox.push_back(message); };
}

void Player::logIn(uint32_t role) {
  uin = role;
  session.account = m_world.store().accountOf(role);
  Request login;
  login.mutable_playerrequest()->mutable_rolelogin_rqst()->set_uin(role);
  ask(vmsg::CMD_PLAYER_ROLE_LOGIN, login);
  forget();
}

Message Player::ask(uint32_t command, Request request) {
  if (const std::optional<Reason> reason = refusal(command, std::move(request))) {
    ADD_FAILURE() << vmsg::CS_CMD_ID_Name(command)
                  << " refused: " << testing::PrintToString(*reason);
  }
  return last(command);
}

std::optional<Reason> Player::refusal(uint32_t command, Request request) {
  vmsg::MsgHead& head = *request.mutable_msg_head();
  head.set_msgid(command);
  head.set_uid(uin);
  head.set_act(1);
  head.set_seq(1);
  head.set_msgtype(vmsg::MsgHead::MSG_TYPE_REQUEST);
  // The partial form does not insist on required fields, so an incomplete request can be sent too.
  const std::string bytes = request.SerializePartialAsString();
  // Answers arrive while handle() runs, so the inbox is emptied before it and not after.
  forget();
  m_world.handle(session, bytes, checkValue(bytes, head.seq()));

  const Message error = last(vmsg::CMD_ERROR);
  if (!error.has_errmsg()) return {};
  return static_cast<Reason>(error.errmsg().errorcode());
}

std::vector<uint32_t> Player::heard() const {
  std::vector<uint32_t> commands;
  for (const Message& message : m_inbox) commands.push_back(message.msg_head().msgid());
  return commands;
}

Message Player::last(uint32_t command) const {
  for (auto message = m_inbox.rbegin(); message != m_inbox.rend(); ++message) {
    if (message->msg_head().msgid() == command) return *message;
  }
  return {};
}

void Player::change(const Change& change) {
  EXPECT_TRUE(m_world.run([&](Turn& turn) { change(turn.roleOf(uin)); }));
}

}  // namespace server
