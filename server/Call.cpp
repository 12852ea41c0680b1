/*
 * Ties one request to its session's loan of a role and to a single reply in the outbox; the loan's
 * carried set collects the commands whose pushes that reply makes needless.
 */
#include "server/Call.h"

namespace server {

Call::Call(World& world, Session& who, const Request& what)
    : Turn(world), session(who), request(what) {}

Role& Call::role() {
  Loan& loan = borrow(session.uin);
  loan.carried.insert(request.msg_head().msgid());
  return loan.role;
}

Message& Call::reply() {
  // Added on first use and kept, so repeated calls fill the same message.
  if (!m_reply) m_reply = &m_outbox.addReply(session, request.msg_head().msgid());
  return *m_reply;
}

void Call::carries(vmsg::CS_CMD_ID push) { borrow(session.uin).carried.insert(push); }

void Call::carryBag(vmsg::CSBagInfo& member) {
  member = role().bag();
  carries(vmsg::CMD_BAG_CHANGED_NOTIFY);
}

void Call::repeatPushes() {
  Loan& loan = borrow(session.uin);
  loan.player = &session;
  loan.isBehind = true;
}

Message& Call::notice(vmsg::CS_CMD_ID command) { return m_outbox.addNotice({&session}, command); }

void Call::tell(uint32_t notice, const std::vector<std::string>& words) {
  fillNotice(this->notice(vmsg::CMD_SERVER_NOTIFY), notice, words);
}

}  // namespace server
