#include "server/Receipt.h"

#include <openssl/sha.h>

#include <cstring>

#include "Classes/rules/Commands.h"

namespace server {
namespace {

// It then bears the key of the login under which it was first made.
bool isRepeated(const Call& call) { return call.request.msg_head().has_quickloginkey(); }

}  // namespace

bool Receipt::isFor(const Command& command) {
  return command.needs == Needs::ROLE && !rules::isQuestion(command.id);
}

Receipt::Receipt(Call& call)
    : m_call(call),
      m_uin(call.session.uin),
      m_loginKey(isRepeated(call) ? call.request.msg_head().quickloginkey()
                                  : call.session.quickLoginKey),
      m_changesBefore(call.store().changes()) {}

bool Receipt::answerAgain() {
  if (!isRepeated(m_call)) return false;
  const std::optional<std::string> reply = m_call.store().receipt(m_uin, number());
  if (!reply) return false;
  if (!reply->empty()) require(m_call.reply().ParseFromString(*reply), Reason::DAMAGED);
  m_call.repeatPushes();  // what the reply shows of the role may be out of date
  return true;
}

void Receipt::keep() {
  if (m_call.store().changes() == m_changesBefore) return;
  m_call.store().addReceipt(m_uin, number(),
                            m_call.hasReply() ? m_call.reply().SerializeAsString() : "");
}

// A digest, since the key must not be on disk.
int64_t Receipt::number() const {
  const vmsg::MsgHead& head = m_call.request.msg_head();
  const uint64_t name[] = {m_loginKey, head.seq(), head.msgid()};
  unsigned char digest[SHA256_DIGEST_LENGTH];
  SHA256(reinterpret_cast<const unsigned char*>(name), sizeof name, digest);
  int64_t number = 0;
  std::memcpy(&number, digest, sizeof number);
  return number;
}

}  // namespace server
