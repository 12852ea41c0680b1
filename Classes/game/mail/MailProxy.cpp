/*
 * Ties the mail commands to MailControl in both directions. Requests that name a mail take its
 * group from MailObj, and the constructor's table hands the fitting part of an answer to its
 * handler. The answer about attachments comes back through onTaken here, since this class
 * remembers which mail was claimed alone. News of a change makes DoRsp ask for the mails again.
 */
#include "Classes/game/mail/MailProxy.h"

#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/mail/MailControl.h"

namespace {

MailControl& mail() { return the<MailControl>(); }

}  // namespace

MailProxy::MailProxy() {
  using namespace vmsg;
  listen({
      REPLY(CMD_MAIL_QUERY, mailrespond, querymailrsp, mail().onMails),
      REPLY(CMD_MAIL_READ, mailrespond, readmailrsp, mail().onContent),
      REPLY(CMD_MAIL_DELETE, mailrespond, deletemailrsp, mail().onDeleted),
      REPLY(CMD_MAIL_RESERVED_1604, mailrespond, deletemailrsp, mail().onDeleted),
      REPLY(CMD_MAIL_GET_ATTACHMENTS, mailrespond, getattachrsp, mail().getProxy().onTaken),
      REPLY(CMD_MAIL_DELETE_ALL, mailrespond, deleteallrsp, mail().onMails),
      REPLY_HEADER(CMD_MAIL_CHANGED_NOTIFY, [] {}),
  });
}

void MailProxy::DoRsp(const Envelope& reply) {
  // The base class goes first, so that what came along with the news is handed on before the new
  // query leaves.
  QBaseProxy::DoRsp(reply);
  if (reply.msg_head().msgid() == vmsg::CMD_MAIL_CHANGED_NOTIFY) sendQueryMail();
}

void MailProxy::sendReadMail(uint64_t mailID) {
  Request rqst = request(vmsg::CMD_MAIL_READ);
  auto& read = *rqst->mutable_mailrequest()->mutable_readmailrqst();
  read.set_mailid(mailID);
  read.set_groupid(mail().getMailObj().groupOf(mailID));
}

void MailProxy::sendGetAttachOne(uint64_t mailID) {
  sendGetAttachAll({mailID});
  // Set after the call, because sendGetAttachAll clears it. For mail 7 it goes to 0, then to 7;
  // onTaken passes the 7 on and leaves 0 behind.
  m_claimedAlone = mailID;
}

void MailProxy::sendGetAttachAll(const std::vector<uint64_t>& mailIDs) {
  m_claimedAlone = 0;
  Request rqst = request(vmsg::CMD_MAIL_GET_ATTACHMENTS);
  for (const uint64_t mailID : mailIDs) {
    vmsg::CSOneMail& one = *rqst->mutable_mailrequest()->mutable_getattachrqst()->add_maillst();
    one.set_mailid(mailID);
    one.set_groupid(mail().getMailObj().groupOf(mailID));
  }
}

void MailProxy::sendDeleteMail(uint64_t mailID) {
  Request rqst = request(vmsg::CMD_MAIL_DELETE);
  auto& deletion = *rqst->mutable_mailrequest()->mutable_deletemailrqst();
  deletion.set_mailid(mailID);
  deletion.set_groupid(mail().getMailObj().groupOf(mailID));
}

void MailProxy::onTaken(const vmsg::CSGetAttachRsp& taken) {
  mail().onTaken(taken);
  mail().showGetAttachTip(std::exchange(m_claimedAlone, 0));
}
