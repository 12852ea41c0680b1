#pragma once
// The mails in the player's box, and the texts of those that he has opened. A mail is his own, or
// one of a group that went to many players; requests about such a mail name its group.

#include <map>

#include "Classes/ProtoDescCpp/CSMailMsg.pb.h"

class MailObj {
public:
  // The texts that were read stay.
  void updateMailData(const vmsg::CSQueryMailRsp& box);
  void updateMailContent(const vmsg::CSReadMailRsp& content);
  void delMailID(uint64_t mailID);
  void setAttachGeted(uint64_t mailID);

  const std::map<uint64_t, vmsg::CSMail>& mails() const { return m_mails; }
  // Null when there is no such mail, or its text has not come yet.
  const vmsg::CSMail* findMail(uint64_t mailID) const;
  const vmsg::CSReadMailRsp* findContent(uint64_t mailID) const;
  // 0 for the player's own mails.
  uint64_t groupOf(uint64_t mailID) const;
  unsigned getUnReadMailNum() const;

  // Neither opened nor emptied.
  static bool isNew(const vmsg::CSMail& mail) { return !mail.hadread() && !mail.hadgetattach(); }
  static bool hasThingsToTake(const vmsg::CSMail& mail) {
    return mail.hasattach() && !mail.hadgetattach();
  }

private:
  void addGroup(const vmsg::CSMailBox& group);

  std::map<uint64_t, vmsg::CSMail> m_mails;
  std::map<uint64_t, uint64_t> m_groups;
  std::map<uint64_t, vmsg::CSReadMailRsp> m_contents;
};
