#include "server/World.h"

#include "Classes/socket/wire/Seal.h"
#include "engine/base/Log.h"
#include "server/features/Features.h"

namespace server {

void fillHead(vmsg::VLogicSvr2CliMsg& message, uint32_t command, uint32_t uin) {
  vmsg::MsgHead& head = *message.mutable_msg_head();
  head.set_msgid(command);
  head.set_uid(uin);
  head.set_act(1);
  head.set_seq(0);
  head.set_msgtype(vmsg::MsgHead::MSG_TYPE_REQUEST);
}

Call::Call(World& where, Session& who, const vmsg::VCli2LogicSvrMsg& what)
    : world(where), session(who), request(what) {}

Role& Call::role() {
  if (!m_role) {
    m_role = world.store().load(session.uin);
    if (!m_role) throw Refusal{Reason::LOG_IN_AGAIN};
    m_stored = m_role->SerializeAsString();
  }
  return *m_role;
}

vmsg::VLogicSvr2CliMsg& Call::reply() {
  if (!m_reply) fillHead(m_reply.emplace(), command(), session.uin);
  return *m_reply;
}

vmsg::VLogicSvr2CliMsg& Call::notice(vmsg::CS_CMD_ID command) {
  fillHead(m_notices.emplace_back(), command, session.uin);
  return m_notices.back();
}

void Call::finish() {
  if (m_role && m_role->SerializeAsString() != m_stored) world.store().save(session.uin, *m_role);
  if (m_reply) {
    // The role may have been chosen by this very request.
    m_reply->mutable_msg_head()->set_uid(session.uin);
    session.send(*m_reply);
  }
  for (const auto& message : m_notices) session.send(message);
}

World::World(Store& store) : m_store(store) {
  for (const Feature& feature : allFeatures()) {
    for (const Command& command : feature) m_commands.emplace(command.id, &command);
  }
}

Session& World::enter() { return m_sessions.emplace_back(); }

void World::leave(Session& session) {
  leaveScene(*this, session);
  m_sessions.remove_if([&](const Session& other) { return &other == &session; });
}

void World::handle(Session& session, std::string_view bytes, uint32_t check) {
  vmsg::VCli2LogicSvrMsg request;
  // Partial, since an incomplete request still says which command failed.
  if (!request.ParsePartialFromArray(bytes.data(), static_cast<int>(bytes.size())) ||
      !request.msg_head().has_msgid()) {
    return eng::log("[server] %zu bytes that are no request", bytes.size());
  }

  const uint32_t command = request.msg_head().msgid();
  Reason reason = Reason::FAILED;
  try {
    const bool isWhole = checkValue(bytes, request.msg_head().seq()) == check;
    if (isWhole && request.IsInitialized()) return dispatch(session, request);
  } catch (const Refusal& refusal) {
    reason = refusal.reason;
  } catch (const std::exception& error) {
    eng::log("[server] command %u failed: %s", command, error.what());
  }
  eng::log("[server] command %u of role %u refused: %u", command, session.uin,
           static_cast<uint32_t>(reason));
  vmsg::VLogicSvr2CliMsg reply;
  fillHead(reply, vmsg::CMD_ERROR, session.uin);
  reply.mutable_errmsg()->set_rqstcmdid(command);
  reply.mutable_errmsg()->set_errorcode(static_cast<uint32_t>(reason));
  session.send(reply);
}

void World::tick() {}

void World::dispatch(Session& session, const vmsg::VCli2LogicSvrMsg& request) {
  const auto found = m_commands.find(request.msg_head().msgid());
  if (found == m_commands.end()) throw Refusal{Reason::NOT_OPEN};

  const Command& command = *found->second;
  if (command.needs == Needs::ACCOUNT && session.account.empty()) {
    throw Refusal{Reason::LOG_IN_AGAIN};
  }
  // The upper half of the id in the head only repeats its sign.
  const auto uin = static_cast<uint32_t>(request.msg_head().uid());
  if (command.needs == Needs::ROLE && (session.uin == 0 || uin != session.uin)) {
    throw Refusal{Reason::LOG_IN_AGAIN};
  }
  Call call(*this, session, request);
  command.handle(call);
  call.finish();
}

}  // namespace server
