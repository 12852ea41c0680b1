#pragma once
// The mailbox: what the game writes to the player, with up to two things attached. Keeps the mails
// and their two panels, and marks the city's mail button while one is new.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/mail/MailObj.h"
#include "Classes/game/mail/MailProxy.h"

class MailInfoPanel;
class MailUIPanel;

class MailControl {
public:
  MailProxy& getProxy() { return m_proxy; }
  const MailObj& getMailObj() const { return m_mails; }

  MailUIPanel& getMailUIPanel();
  MailInfoPanel& getMailInfoPanel();
  // Lets go of the panels.
  void finalizePanel();

  // --- The server's answers
  void onMails(const vmsg::CSQueryMailRsp& box);
  void onContent(const vmsg::CSReadMailRsp& content);
  void onDeleted(const vmsg::CSDeleteMailRsp& deleted);
  void onTaken(const vmsg::CSGetAttachRsp& taken);
  // Lets the things of a mail that has been read float up.
  void showGetAttachTip(uint64_t mailID) const;

private:
  void doQueryMailRsp();

  MailProxy m_proxy;
  MailObj m_mails;
  OnDemand<MailUIPanel> m_listPanel;
  OnDemand<MailInfoPanel> m_infoPanel;
};
