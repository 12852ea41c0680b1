/*
 * Keeps the mails, the groups some came from and the contents read so far, in three maps under the
 * mail's id. A new list rebuilds the first two; later answers change single entries, so no new
 * list is needed after reading, taking or deleting.
 */
#include "Classes/game/mail/MailObj.h"

#include <algorithm>

namespace {

// Serves const and changeable maps alike. The pointer is null for an unknown id, and holds only
// until its entry is erased or the map cleared.
template <class Map>
auto* findIn(Map& map, uint64_t mailID) {
  const auto found = map.find(mailID);
  return found == map.end() ? nullptr : &found->second;
}

}  // namespace

void MailObj::updateMailData(const vmsg::CSQueryMailRsp& box) {
  // The contents are left alone, so a mail already read needs no second request for its text.
  m_mails.clear();
  m_groups.clear();
  for (const vmsg::CSMail& mail : box.selfmaillst()) m_mails[mail.mailid()] = mail;
  for (const vmsg::CSMailBox& group : box.mailbox()) addGroup(group);
}

// The player has those mails of a group of which the server keeps a state for him.
void MailObj::addGroup(const vmsg::CSMailBox& group) {
  for (const vmsg::CSMailSep& state : group.mailsep()) {
    // Starts from an empty mail, so nothing of an earlier entry with this id shows through.
    vmsg::CSMail& mail = m_mails[state.mailid()] = {};
    mail.set_mailid(state.mailid());
    mail.set_hadread(state.hadread());
    mail.set_hadgetattach(state.hadgetattach());
    m_groups[state.mailid()] = group.groupid();
  }
  for (const vmsg::CSGrpMailBreif& brief : group.grpmaillst()) {
    vmsg::CSMail* const mail = findIn(m_mails, brief.mailid());
    // The states above must be in first: a brief without one is not the player's and is passed
    // over.
    if (!mail) continue;
    mail->set_sender(brief.sender());
    mail->set_mailhead(brief.mailhead());
    mail->set_remaintime(brief.remaintime());
    mail->set_hasattach(brief.hasattach());
    mail->set_timestamp(brief.timestamp());
  }
}

void MailObj::updateMailContent(const vmsg::CSReadMailRsp& content) {
  m_contents[content.mailid()] = content;
  // Marked here at once, so the count of new mails is right without another query.
  if (vmsg::CSMail* const mail = findIn(m_mails, content.mailid())) mail->set_hadread(1);
}

void MailObj::delMailID(uint64_t mailID) {
  m_mails.erase(mailID);
  m_groups.erase(mailID);
  m_contents.erase(mailID);
}

void MailObj::setAttachGeted(uint64_t mailID) {
  if (vmsg::CSMail* const mail = findIn(m_mails, mailID)) mail->set_hadgetattach(1);
}

const vmsg::CSMail* MailObj::findMail(uint64_t mailID) const { return findIn(m_mails, mailID); }

const vmsg::CSReadMailRsp* MailObj::findContent(uint64_t mailID) const {
  return findIn(m_contents, mailID);
}

uint64_t MailObj::groupOf(uint64_t mailID) const {
  const uint64_t* const group = findIn(m_groups, mailID);
  // 0 stands for a mail that came from no group.
  return group ? *group : 0;
}

unsigned MailObj::getUnReadMailNum() const {
  return static_cast<unsigned>(
      std::ranges::count_if(m_mails, [](const auto& entry) { return isNew(entry.second); }));
}
