/*
 * Brings each answer of the server into the mail store, then refreshes whatever shows it. The four
 * handlers share one pattern: change m_mails first, then call doQueryMailRsp(), since the panels
 * and the mark read from the store.
 */
#include "Classes/game/mail/MailControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/mail/MailInfoPanel.h"
#include "Classes/game/mail/MailUIPanel.h"

namespace {

constexpr unsigned kNewMailTag = 1;

}  // namespace

MailUIPanel& MailControl::getMailUIPanel() { return m_listPanel.get(); }
MailInfoPanel& MailControl::getMailInfoPanel() { return m_infoPanel.get(); }

void MailControl::finalizePanel() {
  m_listPanel.release();
  m_infoPanel.release();
}

void MailControl::onMails(const vmsg::CSQueryMailRsp& box) {
  m_mails.updateMailData(box);
  doQueryMailRsp();
}

void MailControl::onContent(const vmsg::CSReadMailRsp& content) {
  m_mails.updateMailContent(content);
  doQueryMailRsp();
}

void MailControl::onDeleted(const vmsg::CSDeleteMailRsp& deleted) {
  m_mails.delMailID(deleted.mailid());
  doQueryMailRsp();
}

void MailControl::onTaken(const vmsg::CSGetAttachRsp& taken) {
  // One answer can name several mails, and each is marked as taken.
  for (const uint64_t mailID : taken.mailidlst()) m_mails.setAttachGeted(mailID);
  doQueryMailRsp();
}

void MailControl::showGetAttachTip(uint64_t mailID) const {
  const vmsg::CSReadMailRsp* const content = m_mails.findContent(mailID);
  // The things are known only from the mail's content; without it nothing floats up.
  if (!content) return;
  for (const vmsg::CSMailAttach& thing : content->attach())
    floatUnlessCoins({thing.attachtype(), thing.attachcfgid(), thing.attachcnt()});
}

void MailControl::doQueryMailRsp() {
  m_listPanel.ifOpen(&MailUIPanel::updateUI);
  m_infoPanel.ifOpen(&MailInfoPanel::updateMailContent);
  // Pushed after every change, also when the count is 0, so reading or deleting the last new mail
  // takes the mark away.
  the<NotificationControl>().pushNotification(ENTRY_MAIL, kNewMailTag,
                                              m_mails.getUnReadMailNum() > 0);
}
