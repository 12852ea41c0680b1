#pragma once
// Asks the server for the mails, their texts and what is attached to them.

#include "Classes/basic/net/QBaseProxy.h"

class MailProxy : public QBaseProxy {
public:
  MailProxy();

  void sendQueryMail() { request(vmsg::CMD_MAIL_QUERY); }
  void sendReadMail(uint64_t mailID);
  void sendGetAttachOne(uint64_t mailID);
  void sendGetAttachAll(const std::vector<uint64_t>& mailIDs);
  void sendDeleteMail(uint64_t mailID);
  // The server chooses which mails go.
  void sendAutoDelRqst() { request(vmsg::CMD_MAIL_DELETE_ALL); }

  // News of a change may bring the mails along; they are asked for all the same.
  void DoRsp(const Envelope& reply) override;

private:
  void onTaken(const vmsg::CSGetAttachRsp& taken);

  uint64_t m_claimedAlone = 0;  // the mail whose things are to float up
};
